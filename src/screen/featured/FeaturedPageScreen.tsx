/*
 * Shows one featured page, chosen by the id in the route. FeaturedPageScreen loads the page and
 * waits for its data; Sections then sets the title, turns the page into sections with tracking
 * callbacks, and lists them. The data comes back through the store: the load operation returns no
 * page, and select picks it up from state.featuredPage.
 */
import { useEffect, useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, Platform, StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { Boundary } from '@/core/ui/Boundary'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { Illustration, RefreshControl, spacings, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import shelfEmpty from '@/design/art/shelf-empty.svg'
import { indexAsKey } from '@/util/lists'
import { featured_page_item_tap, featured_page_more_tap } from './featuredPageEvents'
import { viewFeaturedPage } from './featuredPageOperations'
import type { FeaturedPage } from './featuredPageSlice'
import { type FeaturedSection, makeSections } from './makeSections'

export function FeaturedPageScreen() {
  const { id } = useAppRouteParams('FeaturedPage')
  // The same id drives select, load and subject. They have to change together, or the screen could
  // show one page while loading another.
  const page = useLoadable({
    select: (state) => state.featuredPage.featured[id],
    load: () => viewFeaturedPage(id),
    subject: id,
    freshFor: Number.POSITIVE_INFINITY,
  })

  return (
    <LoadableView loadable={page}>
      {(data) => <Sections page={data} isRefreshing={page.isRefreshing} onRefresh={page.refresh} />}
    </LoadableView>
  )
}

type SectionsProps = { page: FeaturedPage; isRefreshing: boolean; onRefresh: () => void }

function Sections({ page, isRefreshing, onRefresh }: SectionsProps) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  // Runs once the data is there, since Sections is not rendered before that, and again if a
  // refresh brings another title.
  useEffect(() => navigation.setOptions({ title: page.title }), [page.title, navigation])

  // Memoized so that a render caused by something else, such as the refresh indicator, keeps the
  // same section objects. They are the list's data and each Boundary's reset key, so new ones
  // would re-render rows and reset boundaries for nothing.
  const sections = useMemo(() => {
    // The page's part of each tap event. The section's callback supplies the rest, and the two are
    // merged when the tap happens.
    const source = { id: page.id, pageTitle: page.title }
    return makeSections(page, {
      trackItemTap: (tap) => dispatch(featured_page_item_tap.trackThunk({ ...source, ...tap })),
      trackMoreTap: (tap) => dispatch(featured_page_more_tap.trackThunk({ ...source, ...tap })),
    })
  }, [page, dispatch])

  // An empty list is treated as an error: a page that loaded well but gave no sections shows
  // FullPageError. The render function sits outside the component, so its identity does not change
  // between renders.
  return (
    <FlatList
      data={sections}
      keyExtractor={indexAsKey}
      renderItem={renderSection}
      showsVerticalScrollIndicator={false}
      removeClippedSubviews={Platform.OS === 'android'}
      contentContainerStyle={styles.content}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
      ListEmptyComponent={FullPageError}
    />
  )
}

/**
 * Each section has a Boundary of its own around header and body. Using the section as the reset
 * key ties a reset to new page data.
 */
const renderSection = ({ item: section }: { item: FeaturedSection }) => (
  <Boundary resetKey={section}>
    {section.header}
    {section.body}
  </Boundary>
)

/**
 * The only way on from here is back; pulling to refresh still works, as this is drawn inside the
 * list.
 */
function FullPageError() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <ZeroState
      top={<Illustration source={shelfEmpty} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('common:error')}
      body={t('featured:error-body')}
      ctaButtonProps={{ title: t('featured:error-cta-title'), onPress: () => navigation.goBack() }}
      style={styles.centered}
    />
  )
}

/**
 * The flexGrow on the content makes it at least as tall as the list, which is what gives the empty
 * state room to centre itself. Longer content still scrolls.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingBottom: spacings.xSmall },
  centered: { flexGrow: 1, justifyContent: 'center' },
})
