/*
 * Holds the pieces a text field is put together from: focus tracking, a character count and the
 * note below. The hook keeps state, while the two components draw just what they are given.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import type { TextInputProps } from '../input/TextInput'
import { ErrorText } from '../text/ErrorText'
import { Text, type TextProps } from '../text/Text'
import { spacings } from '../tokens/spacings'

export const TEXT_AREA_MIN_HEIGHT = 110

type FocusHandlers = Pick<TextInputProps, 'onFocus' | 'onBlur'>

/**
 * Spread the returned handlers on the input; they update `isFocused` first and then pass the event
 * on to the caller's own handlers.
 */
export function useFieldFocus({ onFocus, onBlur }: FocusHandlers) {
  const [isFocused, setIsFocused] = useState(false)
  const focusHandlers: FocusHandlers = {
    onFocus(event) {
      setIsFocused(true)
      onFocus?.(event)
    },
    onBlur(event) {
      setIsFocused(false)
      onBlur?.(event)
    },
  }
  return { isFocused, focusHandlers }
}

/**
 * Counts UTF-16 units, as `length` does: "abc" of 20 reads 3/20, and a single emoji can add 2 or
 * more.
 */
export function CharacterCount({ value = '', maxLength }: { value?: string; maxLength: number }) {
  return (
    <Text typography="p4" color="mediumGray" style={styles.count}>
      {`${value.length}/${maxLength}`}
    </Text>
  )
}

type NoteProps = Pick<TextProps, 'style' | 'typography'> & { text: string | undefined; isError: boolean }

/** Below a field: what is wrong with its value, or a hint. */
export function FieldNote({ text, isError, ...props }: NoteProps) {
  // Undefined and empty text both take no room.
  if (!text) return null
  const Note = isError ? ErrorText : Text
  return (
    <Note typography="p4" color={isError ? 'negative' : 'mediumGray'} {...props}>
      {text}
    </Note>
  )
}

const styles = StyleSheet.create({
  count: { marginStart: 'auto', paddingStart: spacings.tiny, flexShrink: 0 },
})
