/*
 * Tells the seller that a payment method is needed and leads to the screen that adds a card. It
 * closes itself once the default method has changed after that visit. Going back gives the focus
 * to the listing form, whose listener in `useSubmitListing` then tries the submission again.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { getPaymentMethods } from '@/core/api/endpoints/payment'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { makeSelectDefaultPaymentMethod } from '@/core/payment/paymentSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { FormScreen } from '@/core/ui/FormScreen'
import { ListZeroState, TextButton } from '@/design'
import walletArt from '@/design/art/wallet-empty.svg'
import { api } from '@/schema/api'

export function ListingPaymentMethodRequiredScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { errorCode } = useAppRouteParams('ListingPaymentMethodRequired')
  // A new card becomes the default.
  const defaultNumber = useMemoizedAppSelector(makeSelectDefaultPaymentMethod)?.cardSequenceNo ?? ''
  const [formerNumber, setFormerNumber] = useState<string>()
  // Undefined means that the button hasn't been pressed yet, so a default that merely loads late
  // doesn't count as a new card. If the default was 3 at the press and is 4 now, a card has been
  // added.
  const hasAddedCard = formerNumber !== undefined && formerNumber !== defaultNumber
  const isFocused = useIsFocused()

  // The form looks for the default method in the store before it tries again.
  useEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(getPaymentMethods()))

  // The store may change while the card screen is still on top, so going back waits until this
  // screen has the focus again.
  useEffect(() => {
    if (hasAddedCard && isFocused) navigation.goBack()
  }, [navigation, hasAddedCard, isFocused])

  function addCard() {
    setFormerNumber(defaultNumber)
    navigation.navigate('PaymentMethodAddCard', { type: 'default' })
  }

  const needsCard = errorCode === api.Error.Code.PAYMENT_METHOD_REQUIRED_NO_PAYPAL

  return (
    <FormScreen
      footer={<TextButton kind="filledPrimary" title={t('listing:payment-required.add-card')} onPress={addCard} />}
    >
      <ListZeroState
        art={walletArt}
        headline={t('listing:payment-required.headline')}
        body={t(needsCard ? 'listing:payment-required.card-body' : 'listing:payment-required.body')}
      />
    </FormScreen>
  )
}
