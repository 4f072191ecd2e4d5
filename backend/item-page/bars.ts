/*
 * Works out the bars above and below an item page from the visit: who is looking and what state
 * the item is in. The top bar gets a share link, a banner over the photos and a menu; the bottom
 * bar gets the main buttons and, where it helps, the viewer's balance. The cases are tested in
 * order, so an earlier match hides the later ones.
 */
import { api } from '../../src/schema/api.ts'
import { plain } from '../frame/texts.ts'
import { isSold } from '../items/items.ts'
import { openOfferOf } from '../offers/offers.ts'
import { balanceOf, formatPrice } from '../wallet/wallet.ts'
import type { Visit } from './composePage.ts'

const { ON_SALE, STOP, TRADING } = api.Item.Status
const { MenuAction, PhotosBannerStatus } = api.ItemDetailTopBarComponent
const { Action, AvailableSalesBalance } = api.ItemDetailBottomBarComponent

/**
 * Keeps the choices whose condition holds, in the order written, which is thus the order of the
 * menu.
 */
const thoseThatApply = <T>(choices: [applies: boolean, T][]) =>
  choices.flatMap(([applies, choice]) => (applies ? [choice] : []))

/**
 * A stopped listing has no link, and the top bar leaves out the share entry when this is empty.
 */
export const shareUrlOf = ({ item, url }: Visit) => (item.status === STOP ? '' : url(`/item/${item.id}`))

function actionsOf({ item, isSeller, isBuyer }: Visit) {
  if (isBuyer || (isSeller && item.status === TRADING)) return [Action.Action_VIEW_ORDER]
  if (isSeller) {
    // A seller's item in trade has already returned above, so relisting is offered for a sale that
    // is past that stage.
    if (isSold(item)) return [Action.Action_RELIST]
    return item.status === STOP ? [Action.Action_EDIT_ITEM] : [Action.Action_EDIT_ITEM, Action.Action_PROMOTE]
  }
  // From here on the viewer is neither the seller nor the buyer.
  if (item.status !== ON_SALE) return [Action.Action_GET_NOTIFIED]
  // An item without a shipping class can't go into the cart, so it is bought directly.
  return [Action.Action_OFFER, item.shippingClassId === null ? Action.Action_BUY_NOW : Action.Action_CART]
}

function bannerOf({ item, isSeller, isBuyer }: Visit) {
  // Has to come first: a buyer's item is sold as well, and would otherwise show the sold banner.
  if (isBuyer) return PhotosBannerStatus.PhotosBannerStatus_PURCHASED
  if (isSold(item)) return PhotosBannerStatus.PhotosBannerStatus_SOLD
  // The banner's words ask the seller to put the item back on sale; others are told in the price block.
  if (item.status === STOP && isSeller) return PhotosBannerStatus.PhotosBannerStatus_INACTIVE
  return PhotosBannerStatus.PhotosBannerStatus_NONE
}

export function topBar(visit: Visit) {
  const { item, isSeller, isBuyer, canBuy } = visit
  const shareUrl = shareUrlOf(visit)
  const hasOrder = isBuyer || (isSeller && isSold(item))
  // Includes viewers who aren't signed in.
  const isStranger = !isSeller && !isBuyer
  const isEditable = isSeller && !isSold(item)
  // For example, a stranger on a stopped listing has no share link and can't buy, which leaves:
  // see seller, follow, get notified, sell a similar item and report.
  return new api.ItemDetailTopBarComponent({
    itemId: item.id,
    shareUrl,
    photosBannerStatus: bannerOf(visit),
    menuActions: thoseThatApply([
      [shareUrl !== '', MenuAction.MenuAction_SHARE],
      [hasOrder, MenuAction.MenuAction_ORDER_STATUS],
      [canBuy || isBuyer, MenuAction.MenuAction_MESSAGE_SELLER],
      [!isSeller, MenuAction.MenuAction_SEE_SELLER],
      [!isSeller, MenuAction.MenuAction_TOGGLE_FOLLOW_SELLER],
      [isStranger && !canBuy, MenuAction.MenuAction_GET_NOTIFIED],
      [isStranger || isEditable, MenuAction.MenuAction_SELL_SIMILAR_ITEM],
      [isBuyer && item.status !== TRADING, MenuAction.MenuAction_RESELL],
      [isSeller && isSold(item) && item.status !== TRADING, MenuAction.MenuAction_RELIST],
      [hasOrder, MenuAction.MenuAction_GET_HELP],
      [isStranger, MenuAction.MenuAction_REPORT],
      [isEditable, MenuAction.MenuAction_TOGGLE_ACTIVATE],
      [isEditable, MenuAction.MenuAction_DELETE],
    ]),
  })
}

/** Shown where the balance alone would pay for the item. */
function balanceLine({ db, userId, item, canBuy }: Visit) {
  const balance = balanceOf(db, userId)
  // A balance equal to the price is enough: 2000 shows the line for an item at 2000, and 1999
  // doesn't.
  if (!canBuy || balance < item.price) return undefined
  return new AvailableSalesBalance({ title: plain('Your balance'), amount: plain(formatPrice(balance)) })
}

/**
 * The offer is looked up for this viewer and this item, so someone else's open offer doesn't set
 * the flag.
 */
export const bottomBar = (visit: Visit) =>
  new api.ItemDetailBottomBarComponent({
    itemId: visit.item.id,
    actions: actionsOf(visit),
    hasValidOffer: openOfferOf(visit.db, visit.userId, [visit.item.id]) !== undefined,
    shouldShowOnScroll: true,
    availableSalesBalance: balanceLine(visit),
  })
