/*
 * Builds a form field from a title row, a framed input with an underline, and a note below. Focus,
 * value and the two kinds of error text are reduced to one complaint, from which follow the
 * title's color, the underline and the note. Input props are passed on to the inner input, but
 * style goes to the outermost view. The frame and the input share one ref.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { FieldFrame, useInputRef } from '../input/FieldFrame'
import { growsWithText } from '../input/growsWithText'
import { TextInput, type TextInputProps } from '../input/TextInput'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { CharacterCount, FieldNote, TEXT_AREA_MIN_HEIGHT, useFieldFocus } from './fieldParts'
import { HelpButton, holdsHelpButton } from './HelpButton'

export type LabeledTextInputProps = Omit<TextInputProps, 'style'> & {
  title?: string
  value: string
  /** Shows only while the field has text and no focus. */
  errorMessage?: string
  /** What the backend has against the value. Shows with the focus too. */
  refusal?: string
  hintMessage?: string
  isOptional?: boolean
  helpMessage?: string
  /**
   * True shows the help button, and a function also takes the place of its tooltip. An optional
   * field shows no help button.
   */
  helpPressable?: boolean | (() => void)
  start?: ReactNode
  end?: ReactNode
  style?: StyleProp<ViewStyle>
}

const underlines = StyleSheet.create({
  idle: { height: 1, backgroundColor: colors.lightGray },
  focused: { height: 2, backgroundColor: colors.primary },
  wrong: { height: 2, backgroundColor: colors.negative },
})

export function LabeledTextInput({
  ref,
  title,
  errorMessage,
  refusal,
  hintMessage,
  isOptional = false,
  helpMessage,
  helpPressable,
  start,
  end,
  style,
  onFocus,
  onBlur,
  ...props
}: LabeledTextInputProps) {
  const { t } = useTranslation()
  const input = useInputRef(ref)
  // Read without being removed from props, since the input needs them as well.
  const { value, maxLength, multiline } = props
  // The focus callbacks are taken out of props and go through this hook; left in props they would
  // overwrite focusHandlers, which is spread earlier.
  const { isFocused, focusHandlers } = useFieldFocus({ onFocus, onBlur })
  // With the value "abc" and an errorMessage, the hint stays while the field has focus and gives
  // way to the error after blur. An empty value shows no errorMessage, but a refusal shows
  // regardless of value and focus.
  const complaint = refusal || (!isFocused && value !== '' && errorMessage)
  const isWrong = Boolean(complaint)
  // Used when there is no complaint; a complaint outranks the focus color.
  const calmUnderline = isFocused ? underlines.focused : underlines.idle

  return (
    <View style={style}>
      <View style={[styles.row, holdsHelpButton]}>
        <Text typography="h6" color={isWrong ? 'negative' : 'black'} style={styles.title}>
          {title}
        </Text>
        {isOptional && (
          <Text typography="p4" color="mediumGray">
            {t('common:optional')}
          </Text>
        )}
        {!isOptional && Boolean(helpMessage || helpPressable) && (
          <HelpButton message={helpMessage} onPress={typeof helpPressable === 'function' ? helpPressable : undefined} />
        )}
        {maxLength !== undefined && <CharacterCount value={value} maxLength={maxLength} />}
      </View>
      <FieldFrame input={input} disabled={props.editable === false} style={[styles.row, styles.inputRow]}>
        <View style={[styles.underline, isWrong ? underlines.wrong : calmUnderline]} />
        {start}
        <TextInput
          ref={input}
          typography="p2"
          accessibilityLabel={title}
          numberOfLines={multiline ? 4 : 1}
          style={[styles.input, multiline && styles.textArea]}
          {...focusHandlers}
          {...props}
        />
        {end}
      </FieldFrame>
      <FieldNote text={complaint || hintMessage} isError={isWrong} />
    </View>
  )
}

/**
 * The underline is absolute, so its growth from 1 to 2 doesn't move the text.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flexShrink: 1, marginEnd: 5 },
  inputRow: { marginTop: spacings.nano, marginBottom: spacings.micro },
  underline: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  input: { flex: 1, paddingVertical: spacings.xxSmall },
  textArea: { minHeight: TEXT_AREA_MIN_HEIGHT, textAlignVertical: 'top', ...growsWithText },
})
