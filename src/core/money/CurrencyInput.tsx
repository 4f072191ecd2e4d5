import { useTranslation } from 'react-i18next'
import { Platform, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { FieldFrame, growsWithText, Text, TextInput, type TextInputProps, useInputRef } from '@/design'
import { type AmountFieldOptions, useAmountField } from './useAmountField'

type CurrencyInputProps = Omit<TextInputProps, 'value' | 'style' | 'selection'> &
  AmountFieldOptions & {
    centered?: boolean
    style?: StyleProp<ViewStyle>
    additionalInputStyle?: StyleProp<TextStyle>
  }

/** The user types dollars and cents; the caller gives and gets whole cents. */
export function CurrencyInput({
  ref,
  value,
  allowZero,
  allowDecimals = true,
  settleOnUnmount,
  selection,
  centered = false,
  placeholder,
  typography,
  style,
  additionalInputStyle,
  onChangeValue,
  onParseValue,
  ...props
}: CurrencyInputProps) {
  const { t } = useTranslation()
  const input = useInputRef(ref)
  const field = useAmountField({
    value,
    allowZero,
    allowDecimals,
    settleOnUnmount,
    selection,
    onChangeValue,
    onParseValue,
  })
  const symbol = t('common:currency-symbol')
  const shownPlaceholder = placeholder ?? field.emptyText

  return (
    <FieldFrame
      input={input}
      hitSlop={HIT_SLOP}
      disabled={props.editable === false}
      style={[styles.row, centered && styles.centered, style]}
    >
      <Text typography={typography}>{`${symbol}\u00a0`}</Text>
      <TextInput
        ref={input}
        value={field.text}
        selection={field.selection}
        placeholder={shownPlaceholder}
        typography={typography}
        keyboardType={allowDecimals ? 'decimal-pad' : 'number-pad'}
        autoCapitalize="none"
        autoCorrect={false}
        cursorAtTheEndOnFocus
        accessibilityLabel={field.text === '' ? shownPlaceholder : symbol + field.text}
        accessibilityHint={t('accessibility:input-amount')}
        style={[styles.input, additionalInputStyle]}
        onChangeText={field.onChangeText}
        {...props}
      />
    </FieldFrame>
  )
}

// Makes a bare line of text 44 high for the finger.
const HIT_SLOP = { top: 11, bottom: 11 }

const styles = StyleSheet.create({
  input: { flexShrink: 1, lineHeight: undefined, ...growsWithText },
  row: { flexDirection: 'row', alignItems: Platform.OS === 'android' ? 'center' : 'baseline' },
  centered: { justifyContent: 'center' },
})
