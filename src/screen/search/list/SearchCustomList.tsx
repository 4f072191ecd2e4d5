import { memo } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { FullBleedGridItemListRow } from '@/core/item/tile/GridItemListRow'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { Divider, SectionTitle, spacings, TextButton, useFullBleedGrids } from '@/design'
import { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { useOpenResultItem } from '../hooks/useOpenResultItem'

const searchType = api.TrackRequest.SearchType.SEARCH_RESULT_EMBEDDED_SEE_ALL

export const SearchCustomList = memo(function SearchCustomList({
  component: { id, title, itemsContent },
}: {
  component: api.CustomComponent
}) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const openItem = useOpenResultItem()
  const columns = useFullBleedGrids().numItemsPerRow()
  if (!itemsContent?.itemIds.length) return null

  const { criteria, itemIds, initialNumRows, numTotalResults } = itemsContent
  const shownIds = initialNumRows > 0 ? itemIds.slice(0, initialNumRows * columns) : itemIds
  const open = (itemId: string) =>
    openItem(itemId, {
      itemPosition: itemIds.indexOf(itemId),
      paginationType: 'normal',
      component: { name: id, itemIds },
    })

  const seeAll = criteria && numTotalResults > shownIds.length && (
    <TextButton
      omitPadding
      kind="text"
      size="small"
      title={t('common:see-all')}
      onPress={() => navigation.push('SearchResult', { criteria, searchType })}
    />
  )

  return (
    <View>
      <SectionTitle title={title} option={seeAll} style={styles.title} />
      {splitArray(shownIds, columns).map((row) => (
        <FullBleedGridItemListRow key={row[0]} itemIds={row} onPressItem={open} />
      ))}
      <Divider width="thick" style={styles.divider} />
    </View>
  )
})

const styles = StyleSheet.create({
  title: { paddingTop: spacings.tiny, paddingBottom: spacings.tiny },
  divider: { marginVertical: spacings.xxSmall },
})
