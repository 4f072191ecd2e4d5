import { memo } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { ItemTile } from '@/core/item/tile/ItemTile'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { Carousel } from '@/core/ui/Carousel'
import { colors, PlatformPressable, spacings, Text, useGrids } from '@/design'
import { useHomeComponentTracking } from '../hooks/useHomeComponentTracking'

const ITEMS_BEFORE_SEE_ALL = 20

type Props = { content: { itemIds: string[] } & ({ title: string } | { name: string }); seeAll?: () => void }

export const HomeHorizontalItemList = memo(function HomeHorizontalItemList({ content, seeAll }: Props) {
  const navigation = useAppNavigation()
  const { trackHomeComponentItemTap } = useHomeComponentTracking()
  const width = useGrids().width(NUMBER_OF_DS_GRID_COLUMNS)
  const itemIds = seeAll ? content.itemIds.slice(0, ITEMS_BEFORE_SEE_ALL) : content.itemIds

  function openItem(itemId: string) {
    trackHomeComponentItemTap(itemId)
    const additionalSources = ['HomeHorizontalItemList', 'title' in content ? content.title : content.name]
    navigation.push('ItemDetail', { itemId, source: { additionalSources, numberOfPreviousScreensToTrack: 1, itemIds } })
  }

  return (
    <Carousel
      columns={NUMBER_OF_DS_GRID_COLUMNS}
      data={itemIds}
      renderItem={({ item }) => (
        <ItemTile itemId={item} testID="rail" style={{ width }} onPress={() => openItem(item)} />
      )}
      ListFooterComponent={seeAll && <SeeAllFooter onPress={seeAll} />}
    />
  )
})

function SeeAllFooter({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  const { width, gutter } = useGrids()
  const side = width(NUMBER_OF_DS_GRID_COLUMNS)
  return (
    <PlatformPressable
      accessibilityRole="button"
      style={[styles.seeAll, { width: side, height: side, marginStart: gutter }]}
      onPress={onPress}
    >
      <Text typography="h6" color="primary">
        {t('common:see-all')}
      </Text>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  seeAll: {
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: spacings.tiny,
    borderRadius: 2,
    backgroundColor: colors.paperWhite,
  },
})
