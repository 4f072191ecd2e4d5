/*
 * Lays a band with a title and a message over the photos when the item is sold, bought, inactive
 * or being authenticated. `useLines` turns the status in the item's top bar into translated texts,
 * and the component draws them or, when there are none, nothing at all.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { backendNow } from '@/core/api/backendClock'
import { usePastTimeFormat } from '@/core/format/dateTimeHooks'
import { makeSelectItem, makeSelectTopBar, useItemSelector } from '@/core/item/itemSelectors'
import { colors, spacings, Text, testIDs, withOpacity } from '@/design'
import { api } from '@/schema/api'
import { toMS } from '@/util/toMS'

const RECENT_SALE = toMS({ days: 7 })

export function ItemDetailStatusBanner({ itemId }: { itemId: string }) {
  const lines = useLines(itemId)
  if (!lines) return null
  return (
    <View style={[StyleSheet.absoluteFill, styles.container]}>
      <View testID={testIDs.itemDetailScreen.statusBanner.ID} style={styles.banner}>
        <Text typography="h2" color="white" style={styles.title}>
          {lines.title.toLocaleUpperCase()}
          {lines.time && ` ${lines.time}`}
        </Text>
        <Text typography="p2" color="white" style={styles.message}>
          {lines.message}
        </Text>
      </View>
    </View>
  )
}

function useLines(itemId: string): { title: string; time?: string; message: string } | undefined {
  const { t } = useTranslation()
  const { format } = usePastTimeFormat()
  const item = useItemSelector(makeSelectItem, itemId)
  const topBar = useItemSelector(makeSelectTopBar, itemId)
  const { PhotosBannerStatus: Status } = api.ItemDetailTopBarComponent

  switch (topBar?.photosBannerStatus) {
    case Status.PhotosBannerStatus_SOLD: {
      // The sold text needs the time from the item itself, so there is no banner until the item is
      // in the store.
      if (!item) return undefined
      const message = t('item-detail:scroll-to-see-similar-items')
      // The item's `updated` time is taken as the time of the sale. It is in seconds and is
      // converted to milliseconds for the comparison. An update eight days ago gives "sold out"
      // without a time, one three days ago gives "sold" with it, and exactly seven days still
      // counts as recent.
      return backendNow() - RECENT_SALE > toMS({ s: item.updated })
        ? { title: t('item-detail:sold-out'), message }
        : { title: t('item-detail:sold'), time: format(item.updated), message }
    }
    case Status.PhotosBannerStatus_PURCHASED:
      return { title: t('item-detail:purchased'), message: t('item-detail:you-bought-this') }
    case Status.PhotosBannerStatus_INACTIVE:
      return { title: t('item-detail:inactive'), message: t('item-detail:activate-to-sell') }
    case Status.PhotosBannerStatus_AUTHENTICATION_PENDING:
      return { title: t('item-detail:in-process'), message: t('item-detail:item-authenticating-message') }
    // Covers an item without a top bar as well as any other status.
    default:
      return undefined
  }
}

/**
 * The container covers the whole photo area, so it must let touches through, or the photos below
 * could be neither pressed nor swiped.
 */
const styles = StyleSheet.create({
  container: { justifyContent: 'center', pointerEvents: 'none' },
  banner: {
    minHeight: 86,
    justifyContent: 'center',
    paddingHorizontal: spacings.xSmall,
    backgroundColor: withOpacity(colors.darkGray, 0.7),
  },
  title: { lineHeight: 28, marginBottom: spacings.micro, textAlign: 'center' },
  message: { textAlign: 'center' },
})
