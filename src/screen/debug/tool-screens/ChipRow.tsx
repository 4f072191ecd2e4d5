/*
 * Shows a titled value as a chip and swaps it for a text field on press. The draft lives here
 * while editing, and the parent hears of it by keystroke, on leaving the field, or both, depending
 * on which callbacks it passes. Once focus is lost the chip shows the parent's value again, so an
 * edit lasts only if the parent stored it.
 */
import { useState } from 'react'
import { Keyboard, StyleSheet } from 'react-native'
import { ActionChip, Frame, spacings, TextInput } from '@/design'
import { DataRow } from '../DataRow'

type Props = {
  title: string
  value: string
  selected: boolean
  /**
   * Called on every change, for parents that store the text as it is typed.
   */
  onChangeText?: (text: string) => void
  /**
   * Called once when editing ends, with the final text, even if nothing was changed.
   */
  onRemoveFocus?: (text: string) => void
}

/** A value as a chip that turns into a field while it is edited. */
export function ChipRow({ title, value, selected, onChangeText, onRemoveFocus }: Props) {
  // Undefined means the chip is showing. An empty string is a field that has been cleared, so the
  // check must be against undefined and not for a falsy value.
  const [typed, setTyped] = useState<string>()

  return (
    <DataRow title={title} typography="p3">
      {typed === undefined ? (
        <ActionChip
          chipKind="choice"
          design={{ kind: 'labelOnly', label: value }}
          selected={selected}
          accessibilityLabel={`${title}: ${value}`}
          style={styles.chip}
          onPress={() => setTyped(value)}
        />
      ) : (
        <Frame color="primary" style={styles.frame}>
          <TextInput
            autoFocus
            typography="p3"
            value={typed}
            accessibilityLabel={title}
            keyboardType="number-pad"
            returnKeyType="done"
            autoComplete="off"
            autoCorrect={false}
            style={styles.input}
            onChangeText={(text) => {
              setTyped(text)
              onChangeText?.(text)
            }}
            onSubmitEditing={Keyboard.dismiss}
            onBlur={() => {
              // Going back to the chip first does not lose the text, because this handler still
              // holds the draft from its render. With "3" changed to "12", the parent gets "12".
              setTyped(undefined)
              onRemoveFocus?.(typed)
            }}
          />
        </Frame>
      )}
    </DataRow>
  )
}

const styles = StyleSheet.create({
  chip: { minWidth: 56, minHeight: 36 },
  frame: { borderRadius: 18 },
  input: { width: 96, minHeight: 34, paddingHorizontal: spacings.xxSmall },
})
