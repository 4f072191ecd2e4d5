/*
 * Draws a pressable brand tile whose height follows from its width and the font scale, not from
 * the length of the name.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { colors, Frame, Image, PlatformPressable, spacings, Text, typographies, usePixelRatioFontScale } from '@/design'

type Props = { imageSource: { uri: string }; name?: string; style?: StyleProp<ViewStyle>; onPress: () => void }

/** A square picture over a name. The name always has two lines' room, so that tiles of a row line up. */
export function BrandCriteria({ imageSource, name, style, onPress }: Props) {
  // The text grows with the user's font scale, so its room must grow too, or a second line would
  // be cut off. A name of one line is centred in the same room.
  const height = 2 * typographies.h6.lineHeight * usePixelRatioFontScale() + spacings.tiny
  return (
    <Frame style={style}>
      <PlatformPressable useForeground onPress={onPress}>
        <Image source={imageSource} urlTemplate="thumbnail" style={styles.image} />
        <View style={[styles.nameArea, { height }]}>
          <Text typography="h6" numberOfLines={2}>
            {name}
          </Text>
        </View>
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  image: { width: '100%', aspectRatio: 1, backgroundColor: colors.paperWhite },
  nameArea: { justifyContent: 'center', paddingHorizontal: spacings.tiny },
})
