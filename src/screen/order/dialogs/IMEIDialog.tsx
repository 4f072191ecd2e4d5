/*
 * Explains the phone's IMEI steps to whichever side of the order is looking. The seller gets
 * numbered tips and a button that just closes; the buyer gets the IMEI to check, with ways on to
 * rating, help and an article. Items of the account-lock brand add a step for both sides. The
 * buyer's exits go through `closeThen`, so the dialog is closed before another screen takes over.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, Dialog, DialogContent, spacings, TaggedText, Text, TextButton } from '@/design'
import { useOrder } from '../useOrder'
import { type OrderDialogProps, useClosingDialog } from './useClosingDialog'

/** Its phones stay locked to the seller's account even after a reset. */
const ACCOUNT_LOCK_BRAND_ID = 319

/**
 * Each role has its own component, so their different sets of hooks are never mixed in one render
 * sequence.
 */
export function IMEIDialog(props: OrderDialogProps) {
  return useOrder().isSeller ? <IMEISellerDialog {...props} /> : <IMEIBuyerDialog {...props} />
}

function IMEISellerDialog({ visible, onCloseButtonPress }: OrderDialogProps) {
  const { t } = useTranslation()
  const { itemId } = useOrder()
  // Without loaded item details this is undefined, which does not equal the brand id, so the third
  // tip stays out.
  const brandId = useAppSelector((state) => state.entity.itemDetails[itemId]?.brandId)

  return (
    <Dialog isVisible={visible} onCloseButtonPress={onCloseButtonPress}>
      <DialogContent
        title={t('order-status:imei.seller-title')}
        bodyText={() => (
          <View style={styles.tips}>
            <TipItem number="1" text={t('order-status:imei.seller1')} />
            <TipItem number="2" text={t('order-status:imei.seller2')} />
            {brandId === ACCOUNT_LOCK_BRAND_ID && <TipItem number="3" text={t('order-status:imei.seller3')} />}
          </View>
        )}
        primaryButton={<TextButton kind="filledPrimary" title={t('common:got-it')} onPress={onCloseButtonPress} />}
      />
    </Dialog>
  )
}

function IMEIBuyerDialog(props: OrderDialogProps) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const { itemId, order, openContactPage } = useOrder()
  const { dialogProps, closeThen } = useClosingDialog(props)
  const detail = useAppSelector((state) => state.entity.itemDetails[itemId])
  // This return has to stay below the hooks: React needs the same hooks in the same order on each
  // render, and `detail` can appear later. Past this point the IMEI and brand can be read without
  // checks.
  if (!detail) return null

  // `isSeller: false` goes with `sellerId`: the buyer is the one rating, and the seller is the one
  // rated.
  const rate = () => navigation.push('Rating', { userId: order?.sellerId ?? '', itemId, isSeller: false })
  // The `how` key must match the `<how>` tag around the link text. `closeThen` is called during
  // render here, but that only prepares the handler; the dialog closes when the link is pressed.
  const checkStep = (
    <TaggedText
      typography="p2"
      text={`${t('order-status:imei.buyer2', { imei: detail.imei })}<how>${t('order-status:imei.buyer2-how')}</how>`}
      links={{ how: closeThen(() => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.IMEI)) }}
      style={styles.text}
    />
  )
  // Used for the account-lock brand, where checking the IMEI becomes step 2. For other brands
  // `checkStep` is the whole body and carries no number.
  const tips = (
    <View style={styles.tips}>
      <TipItem number="1" text={t('order-status:imei.buyer1')} />
      <TipItem number="2" text={checkStep} />
    </View>
  )

  return (
    <Dialog {...dialogProps}>
      <DialogContent
        title={t('order-status:imei.buyer-title')}
        bodyText={() => (detail.brandId === ACCOUNT_LOCK_BRAND_ID ? tips : checkStep)}
        buttonOrientation="horizontal"
        primaryButton={
          <TextButton kind="filledPrimary" title={t('order-status:imei.buyer-rate')} onPress={closeThen(rate)} />
        }
        secondaryButton={
          <TextButton
            kind="outlinedPrimary"
            title={t('order-status:imei.buyer-help')}
            onPress={closeThen(openContactPage)}
          />
        }
      />
    </Dialog>
  )
}

/**
 * Plain strings are wrapped in styled `Text`. An element such as `checkStep` is rendered as it is,
 * because it brings its own typography and shrink style.
 */
function TipItem({ number, text }: { number: string; text: ReactNode }) {
  return (
    <View style={styles.tip}>
      <View style={styles.badge}>
        <Text typography="h6">{number}</Text>
      </View>
      {typeof text === 'string' ? (
        <Text typography="p2" style={styles.text}>
          {text}
        </Text>
      ) : (
        text
      )}
    </View>
  )
}

/**
 * `flexShrink` makes long tips wrap beside the badge instead of running out of the row. The badge
 * uses minimum sizes, so it can grow with larger text; at 24 by 24 the radius of 12 makes it a
 * circle.
 */
const styles = StyleSheet.create({
  tips: { alignSelf: 'stretch', gap: spacings.xSmall },
  tip: { flexDirection: 'row', gap: spacings.xxSmall },
  text: { flexShrink: 1 },
  badge: {
    minWidth: 24,
    minHeight: 24,
    alignSelf: 'flex-start',
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ultraLightGray,
  },
})
