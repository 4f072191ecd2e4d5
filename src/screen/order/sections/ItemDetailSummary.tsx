import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { ItemImageWithDecoration } from '@/core/item/tile/ItemImageWithDecoration'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { PlatformPressable, spacings, TableCellText, TableCellWithImage, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { formatItemId } from '@/util/text'
import { os_listing_details_tap, os_summary_details, os_summary_item } from '../orderEvents'

const { Kind_LISTING, Kind_REFUND } = api.OrderStatusSummaryContent.Kind

type Props = {
  itemId: string
  additionalSource: string
  soldTimeText?: api.AttributedString | null
  kind?: api.OrderStatusSummaryContent.Kind
}

export function ItemDetailSummary({ itemId, additionalSource, soldTimeText, kind }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const { margin } = useGrids()
  const item = useAppSelector((state) => state.entity.items[itemId])
  const isBundle = useAppSelector((state) => state.entity.itemDetails[itemId]?.type === api.ItemType.ITEM_TYPE_BUNDLE)
  const isSold = kind !== Kind_LISTING && kind !== Kind_REFUND

  function openReceipt() {
    dispatch(os_summary_details.trackThunk({ itemId }))
    navigation.push('OrderDetails', { itemId })
  }

  function openItem() {
    dispatch((kind === Kind_LISTING ? os_listing_details_tap : os_summary_item).trackThunk({ itemId }))
    navigation.push('ItemDetail', {
      itemId,
      source: { additionalSources: [additionalSource], numberOfPreviousScreensToTrack: 2 },
    })
  }

  const itemNumber = (
    <TableCellText typography="p4" color="mediumGray">
      {t('order-status:summary-item-id', { itemId: formatItemId(itemId) })}
    </TableCellText>
  )

  // The receipt's button stands beside what is pressed to open the item, not inside it.
  return (
    <View style={styles.row}>
      <PlatformPressable
        accessibilityRole="button"
        accessibilityActions={[{ name: 'details', label: t('order-status:a11y.details') }]}
        disabled={kind === Kind_REFUND}
        style={styles.fill}
        onAccessibilityAction={({ nativeEvent }) => nativeEvent.actionName === 'details' && openReceipt()}
        onPress={openItem}
      >
        <TableCellWithImage
          start={
            <ItemImageWithDecoration
              itemId={itemId}
              bundleOfferExtendedBackgroundStyle={isBundle ? 'small' : undefined}
            />
          }
          isTitleMultipleLines
          title={item?.name ?? ''}
          body={isSold ? formatCurrency(item?.price ?? 0) : itemNumber}
          bodyStyle={isSold ? 'semibold' : 'regular'}
          subtext={soldTimeText?.string}
        />
      </PlatformPressable>
      {isSold && (
        <TextButton
          kind="filledGray"
          size="small"
          title={t('order-status:details')}
          style={{ marginEnd: margin, marginBottom: spacings.tiny }}
          onPress={openReceipt}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end' },
  // With less room than this for photo and name, the button moves below them.
  fill: { flexGrow: 1, flexBasis: 236 },
})
