import { StyleSheet } from 'react-native'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { item_detail_similar_items_item_tap } from '@/core/item/itemEvents'
import { FullBleedGridItemListRow } from '@/core/item/tile/GridItemListRow'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { SectionTitle, spacings, testIDs } from '@/design'

type Props = { itemIds: string[]; additionalItemIds: string[]; sectionTitle: string }

export function ItemDetailGridItemListRow({ itemIds, additionalItemIds, sectionTitle }: Props) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { args } = useItemDetailContext().itemDetailState

  function openItem(itemId: string) {
    const additionalSources = ['ItemDetail', sectionTitle]
    navigation.push('ItemDetail', {
      itemId,
      source: { additionalSources, numberOfPreviousScreensToTrack: 1, itemIds: additionalItemIds },
    })
    dispatch(item_detail_similar_items_item_tap.trackThunk({ itemId, item_id_tapped: args.itemId }))
  }

  return <FullBleedGridItemListRow itemIds={itemIds} testID={testIDs.itemDetailScreen.grid.ID} onPressItem={openItem} />
}

export function ItemDetailGridTitle({ title }: { title: string }) {
  return <SectionTitle title={title} style={styles.title} />
}

const styles = StyleSheet.create({
  title: { paddingBottom: spacings.xxSmall },
})
