/*
 * Draws a money field as a currency symbol and a text input inside one frame. The hook
 * useAmountField owns the text, the pause after typing and the conversion to cents; this component
 * hands it the amount options and passes its input props on. Remaining props go to the text input
 * last, so they win over the defaults set here.
 */
import { useTranslation } from 'react-i18next'
import { Platform, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { FieldFrame, growsWithText, Text, TextInput, type TextInputProps, useInputRef } from '@/design'
import { type AmountFieldOptions, useAmountField } from './useAmountField'

/**
 * The text input's own value and style are taken out: value is an amount in cents here, and style
 * belongs to the frame. The input itself is styled through additionalInputStyle.
 */
type CurrencyInputProps = Omit<TextInputProps, 'value' | 'style'> &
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
  centered = false,
  placeholder,
  typography,
  style,
  additionalInputStyle,
  onChangeValue,
  onParseValue,
  onFocus,
  onBlur,
  ...props
}: CurrencyInputProps) {
  const { t } = useTranslation()
  const input = useInputRef(ref)
  const { emptyText, inputProps } = useAmountField({
    value,
    allowZero,
    allowDecimals,
    settleOnUnmount,
    onChangeValue,
    onParseValue,
  })
  const symbol = t('common:currency-symbol')
  // Without a placeholder from the caller, this is "0" where zero is allowed and an empty string
  // elsewhere. A screen reader gets it as the label while the field is empty.
  const shownPlaceholder = placeholder ?? emptyText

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
        {...inputProps}
        placeholder={shownPlaceholder}
        typography={typography}
        keyboardType={allowDecimals ? 'decimal-pad' : 'number-pad'}
        autoCapitalize="none"
        autoCorrect={false}
        accessibilityLabel={inputProps.value === '' ? shownPlaceholder : symbol + inputProps.value}
        accessibilityHint={t('accessibility:input-amount')}
        style={[styles.input, additionalInputStyle]}
        onFocus={(event) => {
          // The hook needs this call to swap the printed amount for plain text to edit, such as
          // 4,500.00 for 4500.00. The caller's handler is added to it, not put in its place.
          inputProps.onFocus()
          onFocus?.(event)
        }}
        onBlur={(event) => {
          // Comes first because it reports text whose pause is not over yet, so the caller's
          // onBlur runs after onChangeValue has had the amount.
          inputProps.onBlur()
          onBlur?.(event)
        }}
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
