import { Image, type ImageProps } from 'expo-image'

type Props = Pick<ImageProps, 'style' | 'contentFit' | 'testID'> & {
  /** An imported file of `design/art`. */
  source: number
  /** The side of a square box. For any other shape, give a width and a height or aspect ratio in `style`. */
  size?: number
}

export function Illustration({ source, size, style, ...props }: Props) {
  return (
    <Image
      source={source}
      contentFit="contain"
      accessibilityLabel=""
      loading="eager"
      accessible={false}
      draggable={false}
      {...props}
      style={[size !== undefined && { width: size, height: size }, style]}
    />
  )
}
