import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormattedCountdown } from '@/core/format/dateTimeHooks'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { calculateEarning, calculateMaximumSellerShippingFee } from '@/core/item/itemPrices'
import { isItemStatusSold } from '@/core/item/itemStatus'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, Icon, PlatformPressable, spacings, Text, TextButton, type TextProps, testIDs } from '@/design'
import { api } from '@/schema/api'
import { Balloon, type BalloonKind, balloonTextColors } from '../messages/Balloon'
import { useChatContext, useCurrentUserIsSeller } from '../state/chatHooks'

export function TextAndPriceBalloon({ kind, text, price }: { kind: BalloonKind; text: string; price: number }) {
  const formatCurrency = useFormatCurrency()
  const color = balloonTextColors[kind]
  return (
    <Balloon kind={kind}>
      <Text typography="p1" color={color} testID={testIDs.chatScreen.balloonText.ID}>
        {text}
      </Text>
      <Text typography="h4" color={color} testID={testIDs.chatScreen.balloonPrice.ID} style={styles.price}>
        {formatCurrency(price)}
      </Text>
    </Balloon>
  )
}

type ExpirationProps = Pick<TextProps, 'typography' | 'color'> & { timestamp: number; isExpired: boolean }

export function ExpirationLabel({ timestamp, isExpired, typography = 'p4', color }: ExpirationProps) {
  const { t } = useTranslation()
  const countdown = useFormattedCountdown({ timestamp: isExpired ? 0 : timestamp })
  return (
    <View style={styles.row}>
      <Icon kind="warning_outline_16" color={colors.negative} />
      <Text typography={typography} color={color}>
        {countdown ? t('time:countdown.expires-in', { countdown }) : t('time:countdown.expired')}
      </Text>
    </View>
  )
}

/** A buyer's offer has settled the delivery; whoever accepts the seller's chooses it then, so the dearest counts. */
function getSelectedShippingCost(offer: api.ChatOfferAttributes, detail: api.ItemDetail) {
  if (offer.lastUpdatedBy !== api.Offer.LastUpdatedBy.LAST_UPDATED_BY_BUYER) return undefined
  return offer.localDeliveryItemInfo?.deliveryPrice ?? detail.shippingClasses[0]?.fee
}

/** Only the seller sees it. */
export function EarningLabel({ offer }: { offer: api.ChatOfferAttributes }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { itemId } = useChatContext()
  const isSeller = useCurrentUserIsSeller()
  const detail = useAppSelector((state) => state.entity.itemDetails[itemId])
  if (!detail || !isSeller) return null

  // A bundle's shipping is among its fees.
  const isBundle = offer.type === api.Offer.Type.TYPE_PERSONAL_BUNDLE
  const shippingFee = isBundle ? 0 : calculateMaximumSellerShippingFee(detail, getSelectedShippingCost(offer, detail))
  const earning = calculateEarning({ price: offer.price, salesFees: offer.salesFees, shippingFee })
  return (
    <Text typography="p4" color="mediumGray">
      {t('offer:you-make', { price: formatCurrency(earning) })}
    </Text>
  )
}

export function NeedHelpButton() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const { WHEN_DOES_USER_GET_PAID, OFFER_BUYER_GUIDE } = HelpCenterUrlPaths.ARTICLE
  const article = useCurrentUserIsSeller() ? WHEN_DOES_USER_GET_PAID : OFFER_BUYER_GUIDE
  return (
    <PlatformPressable hitSlop={HELP_SLOP} style={[styles.row, styles.help]} onPress={() => openPath(article)}>
      <Icon kind="help_outline_16" color={colors.mediumGray} />
      <Text typography="p4" color="mediumGray" numberOfLines={1}>
        {t('common:need-help')}
      </Text>
    </PlatformPressable>
  )
}

export function CheckOrderStatusFooter() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { itemId, guestId } = useChatContext()
  // Only the two sides of a sale are told who the buyer is.
  const isSoldElsewhere = useAppSelector(({ entity: { items } }) => {
    const item = items[itemId]
    return isItemStatusSold(item?.status) && item?.buyerId !== guestId
  })
  if (isSoldElsewhere) return null
  return (
    <View>
      <View style={styles.connector} />
      <TextButton
        kind="outlinedPrimary"
        title={t('chat:offer.check-order-status')}
        testID={testIDs.chatScreen.checkOrderStatusButton.ID}
        onPress={() => navigation.push('OrderStatus', { itemId })}
      />
    </View>
  )
}

export function TransactionFailedFooter() {
  const { t } = useTranslation()
  return (
    <View>
      <View style={styles.connector} />
      <View style={styles.row}>
        <Icon kind="warning_outline_16" color={colors.negative} style={styles.smallIcon} />
        <Text typography="p5" color="negative">
          {t('chat:offer.transaction-failed')}
        </Text>
      </View>
    </View>
  )
}

const HELP_SLOP = { top: 10, bottom: 10 }

const styles = StyleSheet.create({
  price: { marginTop: spacings.tiny },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  help: { paddingVertical: spacings.micro },
  // Under the middle, so that it meets a balloon on either side.
  connector: {
    alignSelf: 'center',
    width: 2,
    height: spacings.xSmall,
    marginBottom: spacings.micro,
    backgroundColor: colors.lightGray,
  },
  smallIcon: { width: 12, height: 12 },
})
