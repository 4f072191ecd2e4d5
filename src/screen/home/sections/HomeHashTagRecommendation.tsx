import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { useItemTileHeight } from '@/core/item/tile/ItemTile'
import { useSubmitSearchCriteria } from '@/core/search/hooks/useSubmitSearchCriteria'
import { ActionChip, LoadingStateOverlay, spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { criteriaOf, useHashtagSelection } from '../hooks/useHashtagSelection'
import { HomeContentWrapper } from './HomeContentWrapper'
import { HomeHorizontalItemList } from './HomeHorizontalItemList'

type Hashtag = api.HomeRecommendedHashtagContent.Hashtag

export function HomeHashTagRecommendation({ content }: { content: api.HomeRecommendedHashtagContent }) {
  const hashtags = [...new Map(content.hashtags.map((hashtag) => [hashtag.name, hashtag])).values()]
  if (!hashtags[0]) return null
  return (
    <HomeContentWrapper title={content.title}>
      <HashtagItems first={hashtags[0]} hashtags={hashtags} itemLimit={content.itemLimit} />
    </HomeContentWrapper>
  )
}

function HashtagItems({ first, hashtags, itemLimit }: { first: Hashtag; hashtags: Hashtag[]; itemLimit: number }) {
  const { hashtag: selected, status, select } = useHashtagSelection(first, itemLimit)
  const submit = useSubmitSearchCriteria()
  const minHeight = useItemTileHeight(NUMBER_OF_DS_GRID_COLUMNS)
  const seeAll = () =>
    submit({ params: { criteria: criteriaOf(selected), searchType: api.TrackRequest.SearchType.SEARCH_KEYWORD } })

  return (
    <>
      <ScrollView role="tablist" horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.chips}>
        {hashtags.map((hashtag) => (
          <ActionChip
            key={hashtag.name}
            chipKind="choice"
            design={{ kind: 'labelOnly', label: hashtag.name }}
            accessibilityRole="tab"
            selected={hashtag.name === selected.name}
            onPress={() => select(hashtag)}
          />
        ))}
      </ScrollView>
      <View style={{ minHeight }}>
        {status === 'ready' && <HomeHorizontalItemList content={selected} seeAll={seeAll} />}
        {status === 'loading' && <LoadingStateOverlay />}
        {status === 'failure' && <Failure hashtag={selected.name} onRetry={() => select(selected)} />}
      </View>
    </>
  )
}

function Failure({ hashtag, onRetry }: { hashtag: string; onRetry: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={styles.failure}>
      <Text typography="p2" color="mediumGray" style={styles.message}>
        {t('home:recommended-hashtags.error-body', { hashtag })}
      </Text>
      <TextButton kind="text" title={t('home:recommended-hashtags.error-cta')} onPress={onRetry} />
    </View>
  )
}

const styles = StyleSheet.create({
  chips: { gap: spacings.tiny, paddingVertical: spacings.tiny, paddingHorizontal: spacings.xSmall },
  failure: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: spacings.xSmall },
  message: { textAlign: 'center' },
})
