/*
 * Loads the medium rendition of a photo and, outside the web, covers the wait with a cached
 * thumbnail. The thumbnail lies over the picture and goes away when the picture reports its load.
 */
import { Image as CachedImage } from 'expo-image'
import { useEffect, useMemo, useState } from 'react'
import { Platform, StyleSheet } from 'react-native'
import { Logger } from '@/util/logger'
import { Image, type ImageProps } from './Image'
import { renditionUrl } from './urlTemplates'

type Props = Partial<ImageProps> & { uri: string }

/** Shows the thumbnail that a tile has already cached until the larger rendition is there. */
export function ProgressiveLoadingImage({ uri, children, onLoad, ...props }: Props) {
  // Holds the address rather than a flag, so a new `uri` counts as not loaded without a reset.
  const [loadedUri, setLoadedUri] = useState<string>()
  const source = useMemo(() => ({ uri }), [uri])
  return (
    <Image
      source={source}
      urlTemplate="medium"
      accessibilityIgnoresInvertColors
      {...props}
      onLoad={(event) => {
        setLoadedUri(uri)
        onLoad?.(event)
      }}
    >
      {loadedUri !== uri && Platform.OS !== 'web' && (
        <CachedThumbnail key={uri} uri={uri} contentFit={props.contentFit} />
      )}
      {children}
    </Image>
  )
}

/**
 * Keyed by `uri` above, so a new photo starts without the last one's path.
 */
function CachedThumbnail({ uri, contentFit }: Pick<Props, 'uri' | 'contentFit'>) {
  const [path, setPath] = useState<string | null>(null)
  useEffect(() => {
    CachedImage.getCachePathAsync(renditionUrl(uri, 'thumbnail')).then(setPath, Logger.error)
  }, [uri])
  // Draws nothing while the lookup runs, when it fails, or when the thumbnail isn't cached.
  if (!path) return null
  return (
    <CachedImage
      source={path.startsWith('/') ? `file://${path}` : path}
      contentFit={contentFit}
      accessibilityIgnoresInvertColors
      style={StyleSheet.absoluteFill}
    />
  )
}
