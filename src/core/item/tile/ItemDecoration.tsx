import { useMemo } from 'react'
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewProps } from 'react-native'
import { colors, fromAPIColor, Image, maxFontSizeMultipliers, spacings, Text } from '@/design'
import type { api } from '@/schema/api'

export type DecorationSize = keyof typeof badgeStyles

type RectangleProps = ViewProps & { value: api.ItemDecorationRectangle }
type CircleProps = { value: api.ItemDecorationCircle; size: DecorationSize; style?: StyleProp<ImageStyle> }

export function ItemDecorationRectangle({ value, style, testID, ...viewProps }: RectangleProps) {
  const backgroundColor = colors[fromAPIColor(value.backgroundColor) ?? 'transparent']
  return (
    <View style={[styles.rectangle, { backgroundColor }, style]} {...viewProps}>
      <Text
        typography="h6"
        color={fromAPIColor(value.textColor)}
        maxFontSizeMultiplier={maxFontSizeMultipliers.small}
        testID={testID}
      >
        {value.text}
      </Text>
    </View>
  )
}

export function ItemDecorationCircle({ value: { imageUrl }, size, style }: CircleProps) {
  const source = useMemo(() => ({ uri: imageUrl }), [imageUrl])
  return (
    <Image source={source} urlTemplate="none" accessibilityIgnoresInvertColors style={[badgeStyles[size], style]} />
  )
}

const badgeStyles = StyleSheet.create({
  regular: { width: 24, height: 24 },
  large: { width: 40, height: 40 },
})

const styles = StyleSheet.create({
  rectangle: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacings.tiny,
    paddingVertical: spacings.nano,
    borderTopStartRadius: spacings.nano,
    borderBottomEndRadius: spacings.nano,
    overflow: 'hidden',
    opacity: 0.9,
  },
})
