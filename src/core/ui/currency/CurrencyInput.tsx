/*
 * Draws an amount field as a currency symbol and a text input inside one pressable row.
 * `useAmountField` supplies the text, the cursor's selection and the change handler, while this
 * component adds the layout, the keyboard and what a screen reader says. The remaining props go to
 * the text input.
 */
import { useImperativeHandle, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, Pressable, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { growsWithText, Text, TextInput, type TextInputHandle, type TextInputProps } from '@/design'
import { type AmountFieldOptions, useAmountField } from './useAmountField'

/**
 * `value` and `selection` are left out of the text input's props because `AmountFieldOptions`
 * brings its own.
 */
export type CurrencyInputProps = Omit<TextInputProps, 'value' | 'style' | 'selection'> &
  AmountFieldOptions & {
    centered?: boolean
    /**
     * Applies to the whole row with the symbol; `additionalInputStyle` reaches only the text
     * input.
     */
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
  const input = useRef<TextInputHandle>(null)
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
  // Only null or undefined falls back to the field's own text; an empty placeholder stays empty.
  const shownPlaceholder = placeholder ?? field.emptyText
  // The row needs the input's handle itself to focus it, so the caller's ref is given the same
  // handle instead of being attached directly.
  useImperativeHandle<TextInputHandle | null, TextInputHandle | null>(ref, () => input.current, [])

  // A press on the symbol or the space around it focuses the input. The row is hidden from screen
  // readers and the tab order, so that the field is one stop and not two. An amount of 12.50 with
  // the symbol $ is read as "$12.50", an empty field as its placeholder. Since `props` come last,
  // a caller can replace that label or the keyboard.
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={props.editable === false}
      style={[styles.row, centered && styles.centered, style]}
      onPress={() => input.current?.focus()}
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
    </Pressable>
  )
}

const styles = StyleSheet.create({
  input: { flexShrink: 1, lineHeight: undefined, ...growsWithText },
  row: { flexDirection: 'row', alignItems: Platform.OS === 'android' ? 'center' : 'baseline' },
  centered: { justifyContent: 'center' },
})
