/*
 * Asks for confirmation of an offer to an item's likers at one price, then sends or cancels it.
 * The price comes from the item's promotion entry in the store, not from the route, so it has to
 * be stored before this route opens. Sending and cancelling both work through ending, which hides
 * the dialog; the navigation waits for leave, which runs once the modal has hidden. The toast
 * reads its result from the store, because the dialog is gone by then.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { negative } from '@/core/format/money'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { type PriceBreakdownLine, PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { type PriceBreakdown, usePriceBreakdown } from '@/core/offer/usePriceBreakdown'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ToastBody } from '@/core/ui/toast/ToastBody'
import { useToast } from '@/core/ui/toast/useToast'
import { Dialog, LoadingStateOverlay, spacings, Text, TextButton } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import {
  offer_to_likers_confirm_modal_send_offer_cancel_tap,
  offer_to_likers_confirm_modal_send_offer_tap,
  offer_to_likers_confirm_modal_view,
} from '../promoteEvents'
import { selectPromotion, setOfferToLikersState } from '../promoteItemSlice'
import { sendOfferToLikers } from '../promoteOperations'
import { usePromotionSheets } from '../usePromotionSheets'

export function OfferToLikersConfirmationDialog() {
  const { itemId } = useAppRouteParams('OfferToLikersConfirmationDialog')
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const isFocused = useIsFocused()
  const sheets = usePromotionSheets(itemId)
  const showDialogOnError = useShowDialogOnError()
  const { showToast } = useToast()
  const { isBusy, run } = useBusyAction()
  const price = useAppSelector((state) => selectPromotion(state, { itemId })?.offerToLikers.price)
  // Undefined while the choice is still open. Setting it hides the dialog and blocks further sends
  // and cancels, and leave reads it afterwards to decide where to go.
  const [ending, setEnding] = useState<'cancelled' | 'sent'>()

  // A change of user takes the price away, and a route without its dialog would swallow every touch.
  useEffect(() => {
    // With another screen on top nothing happens yet: isFocused is a dependency, so the effect
    // runs again when focus returns and goes back then.
    if (price === undefined && isFocused) navigation.goBack()
  }, [price, isFocused, navigation])
  // This return has to stay below every hook of the component, since React needs the same hooks on
  // each render. From here on price is a number.
  if (price === undefined) return null
  const tracked = { itemId, askingPrice: price }

  const send = () =>
    run(async () => {
      // A tap that still arrives while the dialog is fading out must not send a second offer or
      // follow a cancel with a send.
      if (ending) return
      // Tracked before the request, so it counts attempts; sendOfferToLikers tracks the completed
      // offer itself.
      dispatch(offer_to_likers_confirm_modal_send_offer_tap.trackThunk(tracked))
      const outcome = await dispatch(sendOfferToLikers({ itemId, price }), showDialogOnError())
      if (sendOfferToLikers.fulfilled.match(outcome)) setEnding('sent')
    })

  function cancel() {
    // The request may have reached every liker already.
    if (isBusy || ending) return
    // The route stays mounted until the modal has hidden. Going back here would unmount the dialog
    // in the middle of its closing.
    setEnding('cancelled')
    dispatch(offer_to_likers_confirm_modal_send_offer_cancel_tap.trackThunk(tracked))
    // This form of the action replaces state and error but keeps the stored price. Without a price
    // the component would render null and go back before leave could run.
    dispatch(setOfferToLikersState({ itemId, state: 'LOADED' }))
  }

  // Runs whenever the modal has hidden, which also happens when the screen merely loses focus.
  // Then ending is undefined and neither branch acts, so the dialog can reappear on refocus.
  function leave() {
    if (ending === 'cancelled') navigation.goBack()
    if (ending !== 'sent') return
    sheets.closeAll()
    // The toast is queued until the navigation begun by closeAll is over, so it is not shown over
    // sheets that are still closing.
    runAfterNavigation(() => showToast(<DoneToast itemId={itemId} />))
  }

  return (
    <Dialog isVisible={!ending && isFocused} onCloseButtonPress={cancel} onModalHide={leave}>
      <Content itemId={itemId} price={price} isSending={isBusy} onSend={send} />
    </Dialog>
  )
}

/**
 * The price is in cents, like the limits it was checked against on the price sheet.
 */
type ContentProps = { itemId: string; price: number; isSending: boolean; onSend: () => void }

function Content({ itemId, price, isSending, onSend }: ContentProps) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  // The breakdown may be absent. Title, price and button are rendered regardless, with the overlay
  // on top while it loads or the offer is being sent.
  const { isLoading, priceBreakdown } = usePriceBreakdown({ itemId, price })

  // Tracks one view on mount and another if the item or price changes; other renders, such as a
  // change of isSending, add none.
  useEffect(() => {
    dispatch(offer_to_likers_confirm_modal_view.trackThunk({ itemId, askingPrice: price }))
  }, [dispatch, itemId, price])

  return (
    <View style={styles.content}>
      <Text typography="h4" accessibilityRole="header" style={styles.title}>
        {t('offer:to-likers-sheet.confirmation-dialog.title')}
      </Text>
      <Text typography="h1" style={styles.centered}>
        {formatCurrency(price)}
      </Text>
      {priceBreakdown && <Breakdown {...priceBreakdown} />}
      <Text typography="p5" color="mediumGray" style={styles.centered}>
        {t('offer:to-likers-sheet.confirmation-dialog.footnote')}
      </Text>
      <TextButton kind="filledPrimary" title={t('offer:to-likers-sheet.confirmation-dialog.cfa')} onPress={onSend} />
      {(isLoading || isSending) && <LoadingStateOverlay />}
    </View>
  )
}

function Breakdown({ salesFees, shippingFee, earnings }: PriceBreakdown) {
  const { t } = useTranslation()
  // Costs are shown as deductions, and a zero cost stays in the list but is marked hidden. With a
  // fee of 600 and shipping of 0, the fee line appears and the shipping line does not.
  const cost = (title: string, amount: number, tooltip?: string) => ({
    title,
    tooltip,
    value: negative(amount),
    hidden: amount === 0,
  })
  // The earnings are taken from the breakdown as given, not summed from the lines above. Their
  // line has no hidden flag, so earnings of 0 still show, in dark gray; below 0 they turn to the
  // negative colour.
  const lines: PriceBreakdownLine[] = [
    ...salesFees.map((fee) => cost(fee.message, fee.calculatedFee, fee.extraMessage)),
    cost(t('item-detail:shipping'), shippingFee),
    {
      title: t('offer:to-likers-sheet.confirmation-dialog.you-earn'),
      value: earnings,
      titleColor: 'darkGray',
      valueTypography: 'h5',
      valueColor: earnings < 0 ? 'negative' : 'darkGray',
    },
  ]
  return <PriceBreakdownTable data={lines} />
}

function DoneToast({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  // Setting the state to DONE leaves this response in place, so the toast can still find it. A
  // response with a count of 0 still uses the counted title; the fallback is for no response.
  const response = useAppSelector((state) => selectPromotion(state, { itemId })?.offerToLikers.done.response)
  const title = response
    ? t('offer:to-likers-sheet.success-toast.title', { count: response.numberOfLikers })
    : t('offer:to-likers-sheet.success-toast.title_fallback')
  return <ToastBody title={title} message={t('offer:to-likers-sheet.success-toast.message')} />
}

const styles = StyleSheet.create({
  content: { gap: spacings.xSmall },
  title: { textAlign: 'center', marginHorizontal: spacings.medium },
  centered: { textAlign: 'center' },
})
