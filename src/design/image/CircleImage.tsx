/*
 * Shows a picture cropped to a circle of a given diameter, from its thumbnail rendition.
 */
import { type ComponentProps, useMemo } from 'react'
import { Image } from './Image'

type Props = Partial<ComponentProps<typeof Image>> & { uri: string; length: number }

export function CircleImage({ uri, length, style, ...imageProps }: Props) {
  // Keeps the object the same between renders, so `Image` doesn't work out its rendition again.
  const source = useMemo(() => ({ uri }), [uri])
  return (
    <Image
      source={source}
      urlTemplate="thumbnail"
      accessibilityIgnoresInvertColors
      style={[{ width: length, height: length, borderRadius: length / 2 }, style]}
      {...imageProps}
    />
  )
}
