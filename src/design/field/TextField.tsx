/*
 * Draws a text field, of one line or many, with its label row, adornments, clear button, character
 * count, divider and note. The caller owns the text: it comes in as `value`, and typing or
 * clearing goes out through `onChangeText`. Focus is the one state held for the field, and it
 * decides the divider's color and whether the clear button shows. Props not picked out by name go
 * straight to the inner text input.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewProps, type ViewStyle } from 'react-native'
import { IconButton } from '../button/IconButton'
import { FieldFrame, useInputRef } from '../input/FieldFrame'
import { growsWithText } from '../input/growsWithText'
import { goesWithFocus } from '../input/keepsFieldFocused'
import { TextInput, type TextInputProps } from '../input/TextInput'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { CharacterCount, FieldNote, TEXT_AREA_MIN_HEIGHT, useFieldFocus } from './fieldParts'
import { HelpButton, holdsHelpButton } from './HelpButton'

/**
 * `style` is for the outer view; the text input and the note have style props of their own, so the
 * `style` of `TextInputProps` is dropped.
 */
export type TextFieldProps = Omit<TextInputProps, 'style'> & {
  kind: 'text' | 'textarea'
  label?: string
  optionalLabel?: string
  helpMessage?: string
  prefix?: ReactNode
  suffix?: string
  trailingIcon?: ReactNode
  helperText?: { pattern: 'normal' | 'error'; text?: string }
  showDivider?: boolean
  /** The divider's color while the input has focus. */
  dividerColor?: string
  /** Keeps `dividerColor` without focus too. */
  noFocusDividerColor?: boolean
  hideCharacterCount?: boolean
  hideClearButton?: boolean
  textAreaMinHeight?: number
  textInput_importantForAccessibility?: ViewProps['importantForAccessibility']
  style?: StyleProp<ViewStyle>
  textInputStyle?: StyleProp<TextStyle>
  helperTextStyle?: StyleProp<TextStyle>
  onHelpButtonPress?: () => void
}

/**
 * `onFocus` and `onBlur` are taken out of `props` on purpose: `props` is spread after
 * `focusHandlers`, and would otherwise replace the handlers that track focus.
 */
export function TextField({
  ref,
  kind,
  label,
  optionalLabel,
  helpMessage,
  prefix,
  suffix,
  trailingIcon,
  helperText,
  showDivider = true,
  dividerColor = colors.primary,
  noFocusDividerColor = false,
  hideCharacterCount = false,
  hideClearButton = false,
  textAreaMinHeight = TEXT_AREA_MIN_HEIGHT,
  textInput_importantForAccessibility,
  typography = 'p2',
  style,
  textInputStyle,
  helperTextStyle,
  onHelpButtonPress,
  onFocus,
  onBlur,
  ...props
}: TextFieldProps) {
  const { t } = useTranslation()
  // One ref serves both the frame and the text input, and is made from the caller's `ref`.
  const input = useInputRef(ref)
  const { value, maxLength, onChangeText } = props
  const { isFocused, focusHandlers } = useFieldFocus({ onFocus, onBlur })
  const isTextArea = kind === 'textarea'
  const isWrong = helperText?.pattern === 'error'
  // The color when nothing is wrong. An error takes precedence over it, so a focused field with a
  // wrong value has a negative divider, not a `dividerColor` one.
  const calmColor = isFocused || noFocusDividerColor ? dividerColor : colors.lightGray
  // Needs a non-empty `value`, so a field given just a `defaultValue` gets no clear button.
  // Pressing it calls `onChangeText` with an empty string; the text goes away once the caller
  // passes that back as `value`.
  const canClear = !hideClearButton && isFocused && Boolean(value) && props.editable !== false
  // A field that can't be edited or touched, such as one that shows a chosen value, gets a
  // disabled frame.
  const isForShow = props.editable === false || props.pointerEvents === 'none'
  // Is false without a `maxLength`, and then nothing is drawn in its place. Otherwise it lands in
  // one of three spots: in the label row if there is a label, else beside the text of a single
  // line, else in a row under a text area.
  const count = maxLength !== undefined && !hideCharacterCount && <CharacterCount value={value} maxLength={maxLength} />

  return (
    <View style={style}>
      {label ? (
        <View style={[styles.labelRow, holdsHelpButton]}>
          <Text typography="h6" style={styles.label}>
            {label}
          </Text>
          {optionalLabel ? (
            <Text typography="p4" color="mediumGray">
              {optionalLabel}
            </Text>
          ) : null}
          {Boolean(helpMessage || onHelpButtonPress) && (
            <HelpButton message={helpMessage} onPress={onHelpButtonPress} />
          )}
          {count}
        </View>
      ) : null}
      <FieldFrame input={input} disabled={isForShow} hitSlop={HIT_SLOP} style={styles.textContainer}>
        {prefix ? (
          <View style={styles.prefix}>
            {typeof prefix === 'string' ? <Text typography={typography}>{prefix}</Text> : prefix}
          </View>
        ) : null}
        <TextInput
          ref={input}
          typography={typography}
          multiline={isTextArea}
          accessibilityLabel={label ?? props.placeholder}
          importantForAccessibility={textInput_importantForAccessibility}
          style={[styles.text, isTextArea && [styles.area, { minHeight: textAreaMinHeight }], textInputStyle]}
          {...focusHandlers}
          {...props}
        />
        {suffix ? (
          <Text typography={typography} color="mediumGray" style={styles.adornment}>
            {suffix}
          </Text>
        ) : null}
        {canClear && (
          <IconButton
            type={{ name: 'iconOnly', size: 'small' }}
            iconKind="close_outline_16"
            iconColor={colors.mediumGray}
            accessibilityLabel={t('accessibility:clear-text')}
            style={[styles.clear, isTextArea && styles.clearOfArea]}
            onPress={() => onChangeText?.('')}
            {...goesWithFocus}
          />
        )}
        {!label && !isTextArea && count}
        {trailingIcon ? <View style={styles.adornment}>{trailingIcon}</View> : null}
      </FieldFrame>
      {!label && isTextArea && count && <View style={styles.textContainer}>{count}</View>}
      {showDivider && <View style={[styles.divider, { backgroundColor: isWrong ? colors.negative : calmColor }]} />}
      <FieldNote text={helperText?.text} isError={isWrong} style={[styles.helper, helperTextStyle]} />
    </View>
  )
}

// Makes a line of text 44 high for the finger, without taking room.
const HIT_SLOP = { top: 14 }

/**
 * `textContainer` centers its children vertically. `clearOfArea` opts out, so in a text area at
 * least 110 high the clear button stays by the first line instead of halfway down.
 */
const styles = StyleSheet.create({
  labelRow: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro, marginBottom: spacings.xSmall },
  label: { flexShrink: 1 },
  textContainer: { flexDirection: 'row', alignItems: 'center', paddingBottom: spacings.tiny },
  prefix: { marginEnd: spacings.tiny },
  text: { flex: 1 },
  area: { textAlignVertical: 'top', ...growsWithText },
  adornment: { marginStart: spacings.micro },
  clear: { marginStart: spacings.tiny },
  clearOfArea: { alignSelf: 'flex-start', marginTop: 3 },
  divider: { height: 1 },
  helper: { marginTop: spacings.micro },
})
