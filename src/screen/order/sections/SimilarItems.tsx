import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { GridItemListRow, useTransformItemIdsForGridItemListRow } from '@/core/item/tile/GridItemListRow'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { SectionTitle, Spacer, spacings, TextButton, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { os_similar_item_see_more, os_similar_item_tap } from '../orderEvents'
import { useOrder } from '../useOrder'

export function SimilarItems({ content: { itemIds, searchCriteria } }: { content: api.OrderStatusItemListContent }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const margin = useHorizontalMargin()
  const { itemId, track } = useOrder()
  const rows = useTransformItemIdsForGridItemListRow(itemIds)

  function openItem(itemIdTapped: string) {
    dispatch(os_similar_item_tap.trackThunk({ itemId, itemIdTapped }))
    const source = { additionalSources: ['SimilarItem'], numberOfPreviousScreensToTrack: 2 }
    navigation.push('ItemDetail', { itemId: itemIdTapped, source })
  }

  function seeAll(criteria: api.SearchCriteria) {
    track(os_similar_item_see_more)
    navigation.push('SearchResult', { criteria, searchType: api.TrackRequest.SearchType.SEARCH_SIMILAR_BROWSE })
  }

  return (
    <>
      <SectionTitle title={t('order-status:similar-items.title')} />
      {rows.map((row) => (
        <GridItemListRow key={row[0]} itemIds={row} onPressItem={openItem} />
      ))}
      {searchCriteria && (
        <TextButton
          kind="filledGray"
          title={t('order-status:similar-items.see-all')}
          style={[styles.button, margin]}
          onPress={() => seeAll(searchCriteria)}
        />
      )}
      <Spacer spacing="standard" />
    </>
  )
}

const styles = StyleSheet.create({
  button: { marginTop: spacings.xSmall },
})
