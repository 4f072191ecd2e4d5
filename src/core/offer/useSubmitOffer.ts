/*
 * Takes a price from the offer sheet, has it validated and leads on to the checkout, for a single
 * item or a bundle. Both paths stop unless isValid says yes. The checkout route is opened inside
 * the step given to onCloseWithInteraction, so the sheet has gone by then; an item that can come
 * both ways goes to onChooseDelivery instead.
 */
import { useContext } from 'react'
import { useLogin } from '@/core/account/useLogin'
import type { CheckoutDelivery } from '@/core/checkout/checkoutArgs'
import { ItemDetailContext } from '@/core/item/ItemDetailContext'
import { makeSelectItem, makeSelectShippingDetails, useItemSelector } from '@/core/item/itemSelectors'
import { useLoginAsBuyer } from '@/core/item/useLoginAsBuyer'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { noop } from '@/util/values'
import { bundle_offer_start } from './bundleEvents'
import { offerDeliveryTypeOf } from './offerHooks'
import { useValidateOffer } from './useValidateOffer'

/** The ways out of the sheet, into the checkout. */
export type OfferSteps = {
  /** Closes the sheet, and runs the step when it has gone. */
  onCloseWithInteraction: (step: () => void) => void
  /** For an item that can come both ways. */
  onChooseDelivery: (price: number) => void
}

type Props = OfferSteps & { itemId: string; availableBundleItems?: readonly { itemId: string }[] }

const { OFFER_LOCAL_DELIVERY, OFFER_STANDARD_SHIPPING } = api.OfferDeliveryType

/** A refused price leaves the sheet open behind the reason, to be corrected; an outdated screen closes it. */
export function useSubmitOffer({ itemId, availableBundleItems = [], onCloseWithInteraction, onChooseDelivery }: Props) {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { currentUserID } = useLogin()
  const loginAsBuyer = useLoginAsBuyer()
  const { isValidating, validateOffer } = useValidateOffer()
  // Undefined outside an ItemDetailContext; it is passed on to the checkout route as it is.
  const itemDetailStateId = useContext(ItemDetailContext)?.itemDetailState.id
  const sellerId = useItemSelector(makeSelectItem, itemId)?.sellerId

  async function isValid(offer: Parameters<typeof validateOffer>[0]) {
    // A press during a running validation gets undefined, which is neither outdated nor valid, so
    // the caller stops without any message.
    const verdict = await validateOffer(offer)
    // No step follows this closing, hence the noop.
    if (verdict === 'outdated') onCloseWithInteraction(noop)
    return verdict === 'valid'
  }

  async function offerOnBundle(price: number) {
    // Just the entries of availableBundleItems are sent. The hook's itemId isn't added to them; on
    // this path it serves to find the seller for the event.
    const itemIds = availableBundleItems.map((entry) => entry.itemId)
    // A bundle is offered with standard shipping only, so there is no delivery choice on this
    // path.
    if (!(await isValid({ itemIds, price, deliveryType: OFFER_STANDARD_SHIPPING, isBundle: true }))) return
    onCloseWithInteraction(() => {
      openRoute('CheckoutStack', { type: 'create-bundle-offer', price, cartItemIds: itemIds, itemDetailStateId })
      // The user ID is read when the step runs, not at render.
      dispatch(bundle_offer_start.trackThunk({ buyerId: currentUserID(), sellerId }))
    })
  }

  async function offerOnItem(price: number) {
    // Not from the last render: a counteroffer loads the item anew just before.
    const ways = makeSelectShippingDetails()(store.getState(), { itemId })
    // One type has to be sent for validation even when both ways are open and the buyer hasn't
    // chosen yet.
    const deliveryType = offerDeliveryTypeOf(ways)
    if (!(await isValid({ itemIds: [itemId], price, deliveryType }))) return
    // The sheet isn't closed from here; the price has passed validation and is handed over for the
    // delivery choice.
    if (ways.localDeliveryInfo && ways.standardShippingInfo) return onChooseDelivery(price)
    const delivery: CheckoutDelivery = { kind: deliveryType === OFFER_LOCAL_DELIVERY ? 'local' : 'standard' }
    // The order matters: the sheet closes, then loginAsBuyer runs, and the checkout opens from its
    // callback.
    onCloseWithInteraction(() =>
      loginAsBuyer(itemId, () =>
        openRoute('CheckoutStack', { type: 'create-offer', itemId, price, delivery, itemDetailStateId }),
      ),
    )
  }

  // An empty or absent bundle list means an offer on the one item.
  return { isValidating, submit: availableBundleItems.length > 0 ? offerOnBundle : offerOnItem }
}
