import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency, useNumberFormat } from '@/core/format/numberHooks'
import { Carousel } from '@/core/ui/Carousel'
import { Frame, PlatformPressable, spacings, Text, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { useOpenHomeSearch } from '../hooks/useOpenHomeSearch'
import { HomeContentWrapper } from './HomeContentWrapper'

const CARD_COLUMNS = 8
const CARDS_PER_COLUMN = 3

export function HomeTopSearch({ content }: { content: api.HomeTopSearchContent }) {
  const { t } = useTranslation()
  const numberFormat = useNumberFormat()
  return (
    <KeywordGrid
      title={content.title}
      items={content.keywords}
      describe={({ count }) => `${numberFormat.format(count)} ${t('home:search-keyword-views-last-week')}`}
    />
  )
}

export function HomePopularItemAveragePrice({ content }: { content: api.HomePopularItemAveragePriceContent }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <KeywordGrid
      title={content.title}
      items={content.items}
      describe={({ price }) => t('home:and-greater', { itemPrice: formatCurrency(price) })}
    />
  )
}

type GridProps = {
  title: string
  items: api.HomeSearchKeywordItem[]
  describe: (item: api.HomeSearchKeywordItem) => string
}

function KeywordGrid({ title, items, describe }: GridProps) {
  const width = useGrids().width(CARD_COLUMNS)
  return (
    <HomeContentWrapper title={title}>
      <Carousel
        columns={CARD_COLUMNS}
        data={splitArray(items, CARDS_PER_COLUMN)}
        renderItem={({ item: column }) => (
          <View style={[styles.column, { width }]}>
            {column.map((item, position) => (
              <HomeSearchKeywordItem key={position} item={item} description={describe(item)} />
            ))}
          </View>
        )}
      />
    </HomeContentWrapper>
  )
}

function HomeSearchKeywordItem({ item, description }: { item: api.HomeSearchKeywordItem; description: string }) {
  const openSearch = useOpenHomeSearch()
  return (
    <Frame>
      <PlatformPressable accessibilityRole="button" style={styles.card} onPress={() => openSearch(item.criteria)}>
        <Text typography="h6" numberOfLines={1}>
          {item.displayName}
        </Text>
        <Text typography="p4" color="mediumGray" numberOfLines={1}>
          {description}
        </Text>
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  column: { gap: spacings.tiny, paddingVertical: spacings.tiny },
  card: { gap: spacings.nano, paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
})
