/*
 * Draws a switch from two plain web elements inside a pressable, sliding the thumb with CSS
 * transitions. It holds no state: a press reports the opposite of value, and the thumb moves once
 * the caller passes that back. Switch props outside the parameter list, such as trackColor, have
 * no effect.
 */
import { StyleSheet, type SwitchProps } from 'react-native'
import { Pressable } from '../button/Pressable'
import { colors, withOpacity } from '../tokens/colors'

const TRACK = { width: 51, height: 31 }
const INSET = 2
/**
 * 31 less an inset of 2 above and below makes 27. The thumb travels 51 - 31 = 20, from 2 to 22,
 * and 22 + 27 = 49 leaves the same inset at the far end.
 */
const THUMB = TRACK.height - 2 * INSET

/** Drawn like the phone's: the web kit's own is too small for a finger and looks the same when disabled. */
export function Switch({ value = false, disabled, accessibilityLabel, style, testID, onValueChange }: SwitchProps) {
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      hitSlop={7}
      testID={testID}
      style={[styles.switch, disabled && styles.disabled, style]}
      onPress={() => onValueChange?.(!value)}
    >
      <div style={{ ...track, backgroundColor: value ? colors.primary : colors.ultraLightGray }}>
        <div style={{ ...thumb, translate: `${value ? TRACK.width - TRACK.height : 0}px` }} />
      </div>
    </Pressable>
  )
}

const track = { ...TRACK, borderRadius: TRACK.height / 2, transition: 'background-color 150ms ease-out' }
const thumb = {
  position: 'absolute',
  top: INSET,
  left: INSET,
  width: THUMB,
  height: THUMB,
  borderRadius: THUMB / 2,
  backgroundColor: colors.white,
  boxShadow: `0 2px 4px ${withOpacity(colors.black, 0.24)}`,
  transition: 'translate 150ms ease-out',
} as const

const styles = StyleSheet.create({
  switch: { ...TRACK, borderRadius: TRACK.height / 2 },
  disabled: { opacity: 0.5 },
})
