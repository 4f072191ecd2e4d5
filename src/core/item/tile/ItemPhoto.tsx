/*
 * Draws an item's photo as a square as wide as its parent, on a paper-white ground that shows
 * until the picture covers it.
 */
import { useMemo } from 'react'
import { StyleSheet } from 'react-native'
import { colors, Image, type ImageUrlTemplate } from '@/design'

export type ItemPhotoProps = { uri: string; urlTemplate: ImageUrlTemplate; label?: string; marginBottom: number }

export function ItemPhoto({ uri, urlTemplate, label, marginBottom }: ItemPhotoProps) {
  // The same object is kept while `uri` stays the same, so a re-render doesn't hand the image a
  // new source.
  const source = useMemo(() => ({ uri }), [uri])
  return (
    <Image
      source={source}
      urlTemplate={urlTemplate}
      accessibilityLabel={label}
      accessibilityIgnoresInvertColors
      style={[styles.photo, { marginBottom }]}
    />
  )
}

const styles = StyleSheet.create({
  photo: { width: '100%', aspectRatio: 1, borderRadius: 2, backgroundColor: colors.paperWhite },
})
