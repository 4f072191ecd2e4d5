import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { InviteReferralBanner } from '@/core/account/InviteReferralBanner'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import {
  offer_make_comp_continue_shopping_tap,
  offer_make_comp_track_your_offer_tap,
  offer_make_comp_view,
} from '@/core/offer/offerEvents'
import { useAppDispatch } from '@/core/store/hooks'
import { Divider, Illustration, spacings, Text, TextButton, TitledDivider, useHorizontalPadding } from '@/design'
import offerSent from '@/design/art/offer-sent.svg'
import clock from '@/design/art/spot-clock.svg'
import thumb from '@/design/art/spot-thumb.svg'
import truck from '@/design/art/spot-truck.svg'
import { useCheckoutState } from '../checkoutHooks'
import { CompletionModal } from './CompletionModal'
import { ExplanationRow } from './ExplanationRow'

export function BuyerOfferCompleteScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const padding = useHorizontalPadding()
  const { complete, backToHome, inviteFriend } = useCheckoutContext()
  const itemId = useCheckoutState(({ completedBuyerOffer }) => completedBuyerOffer?.itemId) ?? ''
  // Without this view the checkout leaves for the chat as soon as the offer is sent.
  if (useExperiment('app-intro-offer-comp-screen') < BaseExperimentVariant.EXPERIMENT) return null

  function trackOffer() {
    dispatch(offer_make_comp_track_your_offer_tap.trackThunk())
    complete(itemId)
  }

  function continueShopping() {
    dispatch(offer_make_comp_continue_shopping_tap.trackThunk())
    backToHome()
  }

  return (
    <CompletionModal onShown={() => dispatch(offer_make_comp_view.trackThunk())} onClose={() => complete(itemId)}>
      <ScrollView showsVerticalScrollIndicator={false}>
        <View style={[styles.sent, padding]}>
          <Illustration source={offerSent} style={styles.drawing} />
          <Text typography="h1" accessibilityRole="header" style={styles.centered}>
            {t('offer:buyer-complete.offer-sent')}
          </Text>
          <Text typography="p2" style={styles.centered}>
            {t('offer:buyer-complete.you-can-now-track')}
          </Text>
          <View style={styles.buttons}>
            <TextButton kind="text" title={t('offer:buyer-complete.track-your-offer')} onPress={trackOffer} />
            <TitledDivider title={t('common:or')} typography="p3" color="mediumGray" />
            <TextButton kind="text" title={t('offer:buyer-complete.continue-shopping')} onPress={continueShopping} />
          </View>
        </View>
        <Divider width="thick" />
        <View style={[styles.section, padding]}>
          <Text typography="h1" accessibilityRole="header" style={styles.centered}>
            {t('offer:buyer-complete.whats-next')}
          </Text>
          <ExplanationRow drawing={clock} text={t('offer:buyer-complete.the-seller-has')} />
          <ExplanationRow drawing={thumb} text={t('offer:buyer-complete.if-they-accept')} />
          <ExplanationRow drawing={truck} text={t('offer:buyer-complete.the-seller-will-then')} />
        </View>
        <Divider width="thick" />
        <View style={[styles.invitation, padding]}>
          <InviteReferralBanner withDetail onPress={inviteFriend} />
        </View>
      </ScrollView>
    </CompletionModal>
  )
}

const styles = StyleSheet.create({
  sent: { gap: spacings.xxSmall, paddingBottom: spacings.xSmall },
  drawing: { alignSelf: 'center', width: 200, height: 140 },
  centered: { textAlign: 'center' },
  buttons: { gap: spacings.micro },
  section: { gap: spacings.xSmall, paddingVertical: spacings.standard },
  invitation: { paddingTop: spacings.standard, paddingBottom: spacings.large },
})
