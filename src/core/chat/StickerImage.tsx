/*
 * Draws a sticker as a square image that is fitted without cropping.
 */
import { StyleSheet } from 'react-native'
import { Image, type ImageProps } from '@/design'

export const LARGE_STICKER_WIDTH = 120

type Props = Partial<ImageProps> & { uri: string; name?: string }

/**
 * The remaining props are spread last and can replace the defaults, while style is merged with the
 * square.
 */
export function StickerImage({ uri, name, style, ...props }: Props) {
  return (
    <Image
      source={{ uri }}
      urlTemplate="medium"
      contentFit="contain"
      accessibilityLabel={name}
      accessibilityIgnoresInvertColors
      style={[styles.square, style]}
      {...props}
    />
  )
}

/**
 * Sets no size, so the caller's style has to give a width or height.
 */
const styles = StyleSheet.create({
  square: { aspectRatio: 1 },
})
