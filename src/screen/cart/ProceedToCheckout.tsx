import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { cart_proceed_to_checkout_tap } from '@/core/cart/cartEvents'
import {
  makeCartItemsPreparedSelector,
  makeCartSubtotalSelector,
  makeIsAnyBundleOfferInProgress,
  makeListAvailableCartItemIdsSelector,
} from '@/core/cart/cartSelectors'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import {
  Dialog,
  DialogContent,
  Divider,
  type ModalHandle,
  spacings,
  Text,
  TextButton,
  useHorizontalPadding,
} from '@/design'

export function ProceedToCheckout() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const inset = useHorizontalPadding()
  const { bottom } = useSafeAreaInsets()
  const itemDetailStateId = useAppRouteParams('Cart')?.itemDetailStateId
  const subtotal = useMemoizedAppSelector(makeCartSubtotalSelector)
  const isPrepared = useMemoizedAppSelector(makeCartItemsPreparedSelector)
  const hasAvailable = useMemoizedAppSelector(
    makeListAvailableCartItemIdsSelector,
    (state, select) => select(state).length > 0,
  )
  const hasBundleOffer = useMemoizedAppSelector(makeIsAnyBundleOfferInProgress)
  const [isAsking, setIsAsking] = useState(false)

  // A checkout always opens anew, so a second press would put one on top of the other.
  const openCheckout = () =>
    navigation.isFocused() && navigation.navigate('CheckoutStack', { type: 'cart', itemDetailStateId })

  function press() {
    dispatch(cart_proceed_to_checkout_tap.trackThunk())
    if (hasBundleOffer) setIsAsking(true)
    else openCheckout()
  }

  return (
    <View style={{ marginBottom: bottom }}>
      <Divider />
      <View style={[styles.bar, inset]}>
        <View accessible style={styles.sum}>
          <View style={styles.texts}>
            <Text typography="p2">{t('checkout:subtotal')}</Text>
            {hasAvailable && (
              <Text typography="p4" color="mediumGray">
                {t('cart:plus-shipping-and-tax')}
              </Text>
            )}
          </View>
          <Text typography="h4">{formatCurrency(subtotal)}</Text>
        </View>
        <TextButton
          kind="filledPrimary"
          title={t('cart:check-out')}
          disabled={!isPrepared || !hasAvailable}
          onPress={press}
        />
      </View>
      <CheckoutCancelBundlesModal
        isVisible={isAsking}
        closeModal={() => setIsAsking(false)}
        proceedToCheckout={openCheckout}
      />
    </View>
  )
}

type ModalProps = { isVisible: boolean; closeModal: () => void; proceedToCheckout: () => void }

function CheckoutCancelBundlesModal({ isVisible, closeModal, proceedToCheckout }: ModalProps) {
  const { t } = useTranslation()
  const dialog = useRef<ModalHandle>(null)

  function proceed() {
    dialog.current?.runAfterInteractions(proceedToCheckout)
    closeModal()
  }

  return (
    <Dialog ref={dialog} isVisible={isVisible} onCloseButtonPress={closeModal}>
      <DialogContent
        title={t('cart:checkout-cancel-bundles-modal-title')}
        primaryButton={<TextButton kind="filledPrimary" title={t('cart:check-out')} onPress={proceed} />}
        secondaryButton={
          <TextButton kind="text" title={t('cart:checkout-cancel-bundles-modal-dismiss')} onPress={closeModal} />
        }
      />
    </Dialog>
  )
}

const styles = StyleSheet.create({
  bar: { gap: spacings.xxSmall, paddingTop: spacings.xxSmall, paddingBottom: spacings.tiny },
  sum: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacings.tiny },
  texts: { flexShrink: 1 },
})
