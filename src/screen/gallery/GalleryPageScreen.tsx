import { ScrollView, StyleSheet } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { spacings } from '@/design'
import { findPage } from './pages'

export function GalleryPageScreen() {
  const page = findPage(useAppRouteParams('GalleryPage').slug)
  if (!page) return null
  if (page.scrollsItself) return <page.Page />
  return (
    <ScrollView testID="gallery.page" keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <page.Page />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  content: { paddingTop: spacings.tiny, paddingBottom: spacings.large },
})
