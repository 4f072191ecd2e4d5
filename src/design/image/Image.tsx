import { Image as CachedImage, type ImageProps as CachedImageProps, type ImageSource } from 'expo-image'
import { type ReactNode, useMemo } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { type ImageUrlTemplate, renditionUrl } from './urlTemplates'

export type ImageProps = Omit<CachedImageProps, 'source' | 'resizeMode'> & {
  source: number | ImageSource
  urlTemplate: ImageUrlTemplate
  /** Drawn over the picture. */
  children?: ReactNode
}

export function Image({ source, urlTemplate, style, children, ...props }: ImageProps) {
  const rendition = useMemo(
    () =>
      typeof source === 'object' && source.uri ? { ...source, uri: renditionUrl(source.uri, urlTemplate) } : source,
    [source, urlTemplate],
  )
  const hasOverlay = children !== undefined
  const picture = (
    <CachedImage
      // On Android it speaks with its row anyway, and would be a stop of its own.
      accessible={Platform.OS === 'ios' && Boolean(props.accessibilityLabel)}
      accessibilityLabel=""
      loading="eager"
      cachePolicy="memory-disk"
      draggable={false}
      // A recycled list row must not show its last item's photo while the next one loads.
      recyclingKey={typeof source === 'object' ? source.uri : undefined}
      {...props}
      source={rendition}
      style={hasOverlay ? StyleSheet.absoluteFill : style}
    />
  )
  if (!hasOverlay) return picture
  return (
    <View style={[styles.clip, style]}>
      {picture}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
})
