import { useTranslation } from 'react-i18next'
import { FlatList, Platform, StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { Boundary } from '@/core/ui/Boundary'
import { Illustration, RefreshControl, spacings, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import shelfEmpty from '@/design/art/shelf-empty.svg'
import { indexAsKey } from '@/util/lists'
import type { FeaturedSection } from './makeSections'
import { useFeaturedPage } from './useFeaturedPage'

export function FeaturedPageScreen() {
  const { id } = useAppRouteParams('FeaturedPage')
  const page = useFeaturedPage(id)

  if (page.errorScreenOverlay) return <View style={styles.screen}>{page.errorScreenOverlay}</View>

  return (
    <FlatList
      data={page.sections}
      keyExtractor={indexAsKey}
      renderItem={renderSection}
      showsVerticalScrollIndicator={false}
      removeClippedSubviews={Platform.OS === 'android'}
      contentContainerStyle={styles.content}
      refreshControl={<RefreshControl refreshing={page.isFetching} onRefresh={page.load} />}
      ListEmptyComponent={page.hasPage ? FullPageError : undefined}
    />
  )
}

const renderSection = ({ item: section }: { item: FeaturedSection }) => (
  <Boundary resetKey={section}>
    {section.header}
    {section.body}
  </Boundary>
)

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

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1, paddingBottom: spacings.xSmall },
  centered: { flexGrow: 1, justifyContent: 'center' },
})
