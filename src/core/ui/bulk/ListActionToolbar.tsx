/*
 * Draws up to three text buttons in a bar that keeps clear of the bottom safe area. They stand in
 * the order ternary, secondary, primary, spread from edge to edge.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { colors, Divider, spacings, TextButton, type TextButtonProps } from '@/design'

export type ToolbarButtonProps = Partial<Pick<TextButtonProps, 'title' | 'kind' | 'disabled' | 'testID' | 'onPress'>>

interface Props {
  /**
   * An object without a title keeps an empty slot, while leaving out the whole prop removes the
   * slot. With both others left out, the primary button moves to the start of the row; with two
   * empty objects, it stays at the end.
   */
  primaryButtonProps: ToolbarButtonProps
  secondaryButtonProps?: ToolbarButtonProps
  ternaryButtonProps?: ToolbarButtonProps
}

export function ListActionToolbar({ primaryButtonProps, secondaryButtonProps, ternaryButtonProps }: Props) {
  const { bottom } = useSafeAreaInsets()

  return (
    <View style={[styles.toolbar, { paddingBottom: bottom }]}>
      <Divider />
      <View style={styles.row}>
        {ternaryButtonProps && <ToolbarButton {...ternaryButtonProps} />}
        {secondaryButtonProps && <ToolbarButton {...secondaryButtonProps} />}
        <ToolbarButton {...primaryButtonProps} />
      </View>
    </View>
  )
}

/**
 * An empty title counts as none. `kind` falls back to 'text' also when it is passed as
 * `undefined`.
 */
function ToolbarButton({ kind = 'text', ...props }: ToolbarButtonProps) {
  // An empty button only keeps the others in their places.
  return props.title ? <TextButton kind={kind} {...props} /> : <View />
}

const styles = StyleSheet.create({
  toolbar: { backgroundColor: colors.white },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', paddingVertical: spacings.tiny },
})
