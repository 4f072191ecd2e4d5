import { useTranslation } from 'react-i18next'
import { ScrollView, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import {
  colors,
  createStyleSheetWithGridsFactory,
  Image,
  PHONE_WIDTH_NUM_COLS,
  PlatformPressable,
  spacings,
  Text,
  useStyleSheetWithGrids,
} from '@/design'
import { DeviceType } from '@/platform/deviceType'
import type { api } from '@/schema/api'

type Props = { condition: api.SearchCondition }

/** All previews in a strip that scrolls; each opens its item. */
export function PreviewItemsList({
  condition: { previewItems },
  onPressSeeAll,
}: Props & { onPressSeeAll: () => void }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const styles = useStyleSheetWithGrids(stylesFactory)
  if (previewItems.length === 0) return null

  return (
    <ScrollView
      horizontal
      nestedScrollEnabled
      showsHorizontalScrollIndicator={false}
      alwaysBounceHorizontal={false}
      contentContainerStyle={styles.strip}
    >
      {previewItems.map((item, index) => (
        <PlatformPressable
          key={item.itemId}
          useForeground
          accessibilityLabel={t('saved-searches:a11y.preview-item', { position: index + 1 })}
          onPress={() =>
            navigation.push('ItemDetail', { itemId: item.itemId, source: { additionalSources: ['SavedSearchItem'] } })
          }
        >
          <PreviewItemImage previewItem={item} />
        </PlatformPressable>
      ))}
      <PlatformPressable useForeground onPress={onPressSeeAll}>
        <PreviewItemsSeeAllCTA />
      </PlatformPressable>
    </ScrollView>
  )
}

/** The first few previews, as a part of the row that takes the press. */
export function PreviewItemsRow({ condition: { previewItems } }: Props) {
  const styles = useStyleSheetWithGrids(stylesFactory)
  const isTablet = useAppSelector((state) => state.system.deviceType === DeviceType.TABLET)
  if (previewItems.length === 0) return null

  return (
    <View style={[styles.strip, styles.wrapping]}>
      {previewItems.slice(0, isTablet ? 8 : 4).map((item) => (
        <PreviewItemImage key={item.itemId} previewItem={item} />
      ))}
      <PreviewItemsSeeAllCTA />
    </View>
  )
}

function PreviewItemImage({ previewItem }: { previewItem: api.SearchCondition.PreviewItem }) {
  const styles = useStyleSheetWithGrids(stylesFactory)
  return <Image source={{ uri: previewItem.photoUrl }} urlTemplate="medium" style={styles.tile} />
}

function PreviewItemsSeeAllCTA() {
  const { t } = useTranslation()
  const styles = useStyleSheetWithGrids(stylesFactory)
  return (
    <View style={[styles.tile, styles.seeAll]}>
      <Text typography="p3" style={styles.seeAllText}>
        {t('common:see-all')}
      </Text>
    </View>
  )
}

const stylesFactory = createStyleSheetWithGridsFactory((grids) => ({
  strip: { flexDirection: 'row', gap: grids.gutter, paddingHorizontal: grids.margin, paddingBottom: spacings.xSmall },
  wrapping: { flexWrap: 'wrap' },
  tile: {
    width: grids.width(PHONE_WIDTH_NUM_COLS / 5),
    aspectRatio: 1,
    borderRadius: 2,
    backgroundColor: colors.paperWhite,
  },
  seeAll: { justifyContent: 'center' },
  seeAllText: { textAlign: 'center' },
}))
