/*
 * Shows the one gallery page that the route's slug names. Pages marked `scrollsItself` get a plain
 * full-height view, the others a scroll view.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { spacings } from '@/design'
import { findPage } from './pages'

export function GalleryPageScreen() {
  const page = findPage(useAppRouteParams('GalleryPage').slug)
  // A slug that matches no title leaves the screen body empty.
  if (!page) return null
  // A page with its own vertical list must not sit in a `ScrollView`, which would give that list
  // no bounded height to work with.
  if (page.scrollsItself)
    return (
      <View testID="gallery.page" style={styles.fill}>
        <page.Page />
      </View>
    )
  return (
    <ScrollView testID="gallery.page" keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <page.Page />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingTop: spacings.tiny, paddingBottom: spacings.large },
})
