/*
 * Draws one choice of a group as a radio button with content, and optionally a separate control
 * after it. The selected state belongs to the caller, which changes it in the `onPress` it passes.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { ListItem, PlatformPressable, type PlatformPressableProps, Radio, spacings, useGrids } from '@/design'

type Props = Omit<PlatformPressableProps, 'children'> & {
  isSelected: boolean
  /** A control of its own, which stands beside what is pressed to choose. */
  end?: ReactNode
  children: ReactNode
}

export function RadioRow({ isSelected, end, children, ...props }: Props) {
  const { margin } = useGrids()
  // `end` is a sibling of the pressable, not a child, so pressing it doesn't choose the row. The
  // pressable's flex takes up the remaining width.
  return (
    <View style={styles.row}>
      <PlatformPressable accessibilityRole="radio" aria-checked={isSelected} style={styles.choice} {...props}>
        <ListItem style={styles.item} startContent={<Radio selected={isSelected} />} bodyContent={children} />
      </PlatformPressable>
      {end ? <View style={{ marginEnd: margin }}>{end}</View> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  choice: { flex: 1 },
  item: { minHeight: 60, paddingVertical: spacings.xxSmall },
})
