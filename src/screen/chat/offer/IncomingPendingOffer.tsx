import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import {
  colors,
  IconButton,
  LoadingStateOverlay,
  spacings,
  Text,
  TextButton,
  testIDs,
  useIsAccessibilityFontScale,
  withOpacity,
} from '@/design'
import { api } from '@/schema/api'
import { ProfileButton, TimeLabel } from '../messages/MessageFrame'
import { useOpenChatModal } from '../state/chatHooks'
import type { MessageProps } from '../thread/MessageList'
import { EarningLabel, ExpirationLabel, NeedHelpButton } from './OfferParts'
import { expiryOf, useIncomingOfferLogic } from './offerHooks'

const ids = testIDs.chatScreen

export function IncomingPendingOffer({ message, style }: MessageProps<api.ChatMessage>) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const isStacked = useIsAccessibilityFontScale()
  const openModal = useOpenChatModal()
  const { offer, isValid, isExpired, isBusy, recipientName, ...answer } = useIncomingOfferLogic({ message })

  // What the seller began says nothing yet of payment and delivery: the buyer's answer is an offer of their own.
  const isSellers = offer.type === api.Offer.Type.TYPE_FROM_SELLER
  const counter = () =>
    openModal(
      isSellers
        ? { name: 'NORMAL_OFFER_MODAL', currentPrice: offer.price }
        : { name: 'COUNTER_OFFER_MODAL', originalOfferId: offer.id, originalOfferPrice: offer.price },
    )

  return (
    <View testID={ids.pendingOffer.ID} style={[styles.card, style]}>
      <ProfileButton userId={message.userId} uri={message.photoUrl} length={48} />
      <Text typography="p2" style={styles.title}>
        {t('chat:offer.incoming.offers-you', { name: recipientName })}
      </Text>
      <Text
        typography="h2"
        color={isValid ? 'darkGray' : 'mediumGray'}
        testID={ids.offerAmount.ID}
        style={styles.amount}
      >
        {formatCurrency(offer.price)}
      </Text>
      {isValid && (
        <>
          <EarningLabel offer={offer} />
          <View style={[styles.buttons, isStacked && styles.stacked]}>
            {offer.type !== api.Offer.Type.TYPE_PERSONAL_BUNDLE && (
              <TextButton
                kind="outlinedPrimary"
                title={t('offer:counter')}
                disabled={isBusy}
                style={!isStacked && styles.button}
                onPress={counter}
              />
            )}
            <TextButton
              kind="filledPrimary"
              title={t('common:accept')}
              disabled={isBusy || !answer.canAccept}
              testID={ids.acceptOfferButton.ID}
              style={!isStacked && styles.button}
              onPress={answer.onAcceptPress}
            />
          </View>
          <IconButton
            type={{ name: 'iconOnly' }}
            iconKind="close_24"
            iconColor={colors.mediumGray}
            accessibilityLabel={t('chat:offer.decline')}
            disabled={isBusy}
            style={styles.decline}
            onPress={answer.onDeclinePress}
          />
        </>
      )}
      {(isValid || isExpired) && <ExpirationLabel timestamp={expiryOf(offer)} isExpired={isExpired} />}
      <View style={styles.footer}>
        {isValid ? <NeedHelpButton /> : <View />}
        <TimeLabel time={message.created} />
      </View>
      {isBusy && <LoadingStateOverlay />}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    padding: spacings.xSmall,
    paddingBottom: spacings.xxSmall,
    borderRadius: 4,
    backgroundColor: colors.white,
    boxShadow: `0 0 4px ${withOpacity(colors.mediumGray, 0.3)}`,
  },
  title: { marginTop: spacings.tiny, textAlign: 'center' },
  amount: { marginTop: spacings.xxSmall, marginBottom: spacings.micro },
  buttons: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    gap: spacings.xxSmall,
    marginTop: spacings.standard,
    marginBottom: spacings.xSmall,
  },
  stacked: { flexDirection: 'column' },
  button: { flex: 1 },
  decline: { position: 'absolute', top: spacings.xxSmall, end: spacings.xSmall - 5 },
  footer: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: spacings.tiny,
  },
})
