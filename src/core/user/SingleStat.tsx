/*
 * Shows a short value above its name, and lays such stats side by side in a row that wraps when
 * they don't fit. With `onPress` a stat is a button, without it a plain view.
 */
import { StyleSheet, View, type ViewProps } from 'react-native'
import { Pressable, spacings, Text, usePixelRatioFontScale } from '@/design'

const BASIS = 72

type Props = { statName: string; statValue: string; onPress?: () => void }

export function SingleStat({ statName, statValue, onPress }: Props) {
  // The least width grows with the text: 72 at a font scale of 1, 108 at 1.5.
  const width = BASIS * usePixelRatioFontScale()
  const Frame = onPress ? Pressable : View
  // `accessible` makes one stop of both texts, read value first. The wrapped `onPress` is called
  // without the press event.
  return (
    <Frame
      accessible
      accessibilityLabel={`${statValue} ${statName}`}
      style={[styles.stat, { minWidth: width }]}
      {...(onPress && { accessibilityRole: 'button', onPress: () => onPress() })}
    >
      <Text typography="h4" numberOfLines={1}>
        {statValue}
      </Text>
      <Text typography="p3" color="mediumGray">
        {statName}
      </Text>
    </Frame>
  )
}

export const StatsRow = ({ style, ...props }: ViewProps) => <View style={[styles.row, style]} {...props} />

const styles = StyleSheet.create({
  stat: { flexGrow: 1, alignItems: 'center', gap: spacings.micro, paddingVertical: spacings.micro },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-around' },
})
