/*
 * Lists the gallery pages, in the order of `pages`, and pushes `GalleryPage` when a row is
 * pressed. Only the slug travels in the route; the page screen finds the entry again with
 * `findPage`. Titles serve as React keys here, so no two pages may share one.
 */
import { ScrollView } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { colors, Icon, ListDivider, ListItem, PlatformPressable, Stack, Text } from '@/design'
import { pages, slugOf } from './pages'

export function GalleryScreen() {
  const navigation = useAppNavigation()
  return (
    <ScrollView testID="gallery.pages">
      <Stack
        data={pages}
        keyExtractor={({ title }) => title}
        spacing={() => <ListDivider />}
        renderItem={({ item: { title } }) => (
          <PlatformPressable onPress={() => navigation.push('GalleryPage', { slug: slugOf(title) })}>
            <ListItem
              bodyContent={<Text typography="p2">{title}</Text>}
              endContent={<Icon kind="right_16" color={colors.mediumGray} />}
            />
          </PlatformPressable>
        )}
      />
    </ScrollView>
  )
}
