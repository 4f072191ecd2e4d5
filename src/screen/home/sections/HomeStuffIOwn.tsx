/*
 * Shows templates of things the user may sell, stacked two to a carousel column, with the sum of
 * their average prices in the header. Each card's button opens the listing form prefilled from the
 * template's draft. The card prices and the header total read the price through the same helper,
 * so they always agree.
 */
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { Carousel } from '@/core/ui/Carousel'
import { Frame, Image, Pressable, spacings, Text, typographies, useGrids, usePixelRatioFontScale } from '@/design'
import { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { capitalize } from '@/util/text'
import { HomeContentWrapper } from './HomeContentWrapper'

/**
 * A template without a price range counts as 0, both in the total and on its own card.
 */
const averagePriceOf = (template: api.NewListerItemTemplate) => template.priceRange?.averagePrice ?? 0

export function HomeStuffIOwn({ content }: { content: api.HomeNewListerItemTemplateContent }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { gutter } = useGrids()
  const templates = content.newListerItemTemplates
  // Memoised so that the carousel gets the same data array until the templates change. Each entry
  // is read as a pair below, and its second place may be empty when the number of templates is
  // odd.
  const columns = useMemo(() => splitArray(templates, 2), [templates])
  // Average prices of 20, none and 15 add up to 35. An empty list gives 0 through the initial
  // value.
  const total = useMemo(() => templates.reduce((sum, template) => sum + averagePriceOf(template), 0), [templates])

  const info = (
    <Text typography="p3" color="mediumGray">
      {t('home:total-average-price', { totalEstimate: formatCurrency(total) })}
    </Text>
  )
  return (
    <HomeContentWrapper title={t('home:stuff-i-own')} info={info}>
      <Carousel
        data={columns}
        contentContainerStyle={styles.row}
        renderItem={({ item: [first, second] }) => (
          <View style={{ gap: gutter }}>
            {first && <TemplateListingCardItem item={first} />}
            {second && <TemplateListingCardItem item={second} />}
          </View>
        )}
      />
    </HomeContentWrapper>
  )
}

function TemplateListingCardItem({ item }: { item: api.NewListerItemTemplate }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const width = useGrids().width(10)
  // Room for two title lines at the user's font scale: a line height of 20 at scale 1.5 gives 60.
  // The title takes this height even when it fills one line, so prices and buttons line up from
  // card to card.
  const twoLines = 2 * typographies.h5.lineHeight * usePixelRatioFontScale()

  // Without a draft the fields come from an empty DraftItem, and without a sell item the form
  // starts from an empty SellItem, so the button works for a bare template too.
  function tryQuickListing() {
    const { sellItem, draftItemId, type } = item.draftItem ?? new api.DraftItem()
    // A template that its seller hasn't saved stays out of the drafts, whatever becomes of the form.
    const savedId = type === api.DraftItem.Type.TEMPLATE ? undefined : draftItemId
    // An undefined draftItemId tells the form's source that no saved draft lies behind it, while
    // the item's contents are still passed on.
    const source = { kind: 'prefilled', item: sellItem ?? new api.SellItem(), draftItemId: savedId } as const
    navigation.navigate('ListingStack', { mode: 'new', source })
  }

  return (
    <Frame style={[styles.card, { width }]}>
      <Image
        source={{ uri: item.photoUrl }}
        urlTemplate="thumbnail"
        accessibilityLabel={item.name}
        style={styles.photo}
      />
      <View style={styles.texts}>
        <Text typography="h5" numberOfLines={2} style={{ height: twoLines }}>
          {capitalize(item.name)} <Text typography="p2">{item.sellFrequencyText}</Text>
        </Text>
        <Text typography="p3" color="mediumGray">
          {t('common:avg-price', { price: formatCurrency(averagePriceOf(item)) })}
        </Text>
        <Pressable accessibilityRole="button" hitSlop={spacings.xxSmall} onPress={tryQuickListing}>
          <Text typography="h5" color="primary">
            {item.actionText}
          </Text>
        </Pressable>
      </View>
    </Frame>
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
  card: { flexDirection: 'row', gap: spacings.xxSmall, padding: spacings.xxSmall },
  photo: { width: 70, height: 70, borderRadius: 2 },
  texts: { flex: 1, alignItems: 'flex-start', gap: spacings.micro },
})
