import { type ComponentProps, type RefObject, useImperativeHandle, useRef } from 'react'
import { Pressable } from '../button/Pressable'
import { keepsFieldFocused } from './keepsFieldFocused'
import type { TextInputHandle, TextInputProps } from './TextInput'

type Props = ComponentProps<typeof Pressable> & { input: RefObject<TextInputHandle | null> }

/** What stands around an input: a press anywhere on it focuses the input. */
export function FieldFrame({ input, ...props }: Props) {
  function focus() {
    if (!input.current?.isFocused()) input.current?.focus()
  }
  return <Pressable accessible={false} tabIndex={-1} onPress={focus} {...keepsFieldFocused} {...props} />
}

/** The reference to a field's input, shared with the field's caller. */
export function useInputRef(callersRef: TextInputProps['ref']) {
  const input = useRef<TextInputHandle>(null)
  useImperativeHandle<TextInputHandle | null, TextInputHandle | null>(callersRef, () => input.current, [])
  return input
}
