/*
 * Shows the shipping row of an item with a help button and the available ways of delivery. Details
 * and the active coupon are read from the store, and discountedFeesForBuyer combines them into one
 * fee for each way. Local delivery comes first, and standard shipping follows with its own heading
 * if both exist.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { makeSelectActiveShippingCoupon, makeSelectShippingDetails, useItemSelector } from '@/core/item/itemSelectors'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { InfoListItem, spacings, Text } from '@/design'
import { FeeLine } from './FeeLine'
import { LocalDeliveryLabel } from './LocalDeliveryLabel'
import { discountedFeesForBuyer } from './shippingRules'

export function ItemDetailShippingItem({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  return (
    <InfoListItem
      kind="horizontal"
      verticalPaddingKind="small"
      title={t('item-detail:shipping')}
      body={<WaysOfDelivery itemId={itemId} />}
      onHelpButtonPress={() => helpCenter.openPath(HelpCenterUrlPaths.TOPICS.SHIPPING_FOR_BUYERS)}
    />
  )
}

function WaysOfDelivery({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const details = useItemSelector(makeSelectShippingDetails, itemId)
  const fees = discountedFeesForBuyer(details, useItemSelector(makeSelectActiveShippingCoupon, itemId))
  const { localDeliveryInfo: local, standardShippingInfo: standard } = details
  // Neither way being present is a valid state and is spelled out, so the row doesn't stay blank.
  if (!local && !standard) return <Text typography="p2">{t('item-detail:not-available')}</Text>

  // The heading is needed just to tell two ways apart. FeeLine gets the discounted fee next to the
  // original one, so a coupon that lowers the price makes the old price appear struck through.
  return (
    <>
      {local && <LocalDeliveryLabel itemId={itemId} localDeliveryInfo={local} discountedFee={fees.local} />}
      {local && standard && (
        <Text typography="p2" style={styles.secondWay}>
          {t('item-detail:vendaro-shipping')}
        </Text>
      )}
      {standard && <FeeLine fee={fees.standard} formerFee={standard.feeForBuyer} eta={standard.overallEta} />}
    </>
  )
}

const styles = StyleSheet.create({
  secondWay: { marginTop: spacings.xxSmall },
})
