/*
 * Draws a radio button by giving Mark a ring as its chosen style and a dot as its child, which
 * Mark shows only when selected.
 */
import { StyleSheet, View } from 'react-native'
import { colors } from '../tokens/colors'
import { Mark, type MarkProps } from './Mark'

export function Radio({ selected = false, ...props }: MarkProps & { selected?: boolean }) {
  // One tint serves both ring and dot, so a disabled radio turns gray as a whole.
  const tint = props.disabled ? colors.mediumGray : colors.primary
  return (
    <Mark role="radio" checked={selected} chosenStyle={[styles.chosen, { borderColor: tint }]} {...props}>
      <View style={[styles.dot, { backgroundColor: tint }]} />
    </Mark>
  )
}

const styles = StyleSheet.create({
  chosen: { borderWidth: 2, backgroundColor: colors.paperWhite },
  dot: { width: 10, height: 10, borderRadius: 5 },
})
