/*
 * Works out the buttons for a listing's row from its status, its item details and whether viewing
 * the order is hidden. `useSellingActions` calls its hooks first and then returns early, status by
 * status, with the buttons in display order; a status it does not handle gives none.
 * `useSellingItemActivate` supplies the button for a stopped listing, which either activates it or
 * sends the seller to authentication instead.
 */
import { useTranslation } from 'react-i18next'
import { getItem } from '@/core/api/endpoints/item'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { isAuthenticationRequired } from '@/core/item/itemAuthentication'
import { toggleActive } from '@/core/item/itemOperations'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { usePromoteItem } from '@/core/offer/PromoteItemButton'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { my_listings_edit_tap, selling_list_completed_relist_tap } from '../transactionEvents'

const { ON_SALE, STOP, SOLD_OUT } = api.Item.Status

/** One of a row's buttons, and the same for a screen reader. */
export type SellingAction = { name: string; title: string; isMain?: boolean; onPress: () => void }

function useSellingItemActivate({ listing: { id: itemId } }: { listing: api.Item }): SellingAction {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()
  const { showToast } = useToast()
  const { run } = useBusyAction()
  const needsAuthentication = useAppSelector((state) => isAuthenticationRequired(state.entity.itemDetails[itemId]))

  async function activate() {
    const outcome = await dispatch(
      toggleActive({ itemId, isDeactivated: true }),
      showDialogOnError({ title: t('common:error') }),
    )
    // After a failure, which is left to the error dialog, there is no toast and no reload.
    if (!toggleActive.fulfilled.match(outcome)) return
    showToast(t('selling:item-activated'))
    // Fetches the item anew after the change. It is awaited, so the promise that `run` gets covers
    // both requests.
    await dispatch(getItem({ id: itemId }))
  }

  // Not plain `activate`, which `SellingItem` uses for opening the item from a screen reader.
  const name = 'activate-item'
  return needsAuthentication
    ? { name, title: t('selling:authenticate'), onPress: () => navigation.navigate('ItemAuthentication', { itemId }) }
    : { name, title: t('common:activate'), onPress: () => run(activate) }
}

/** What can be done with a listing from its row, by its status and by whether it is a bundle. */
export function useSellingActions(listing: api.Item, hideViewOrder: boolean): SellingAction[] {
  const { id: itemId, status, buyerId } = listing
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const promote = usePromoteItem({ itemId })
  const activate = useSellingItemActivate({ listing })
  const detail = useAppSelector((state) => state.entity.itemDetails[itemId])
  // Details that are not loaded count as no bundle, so an on-sale row then gets promote and edit.
  const isBundle = detail?.type === api.ItemType.ITEM_TYPE_BUNDLE

  const edit: SellingAction = {
    name: 'edit',
    title: t('selling:edit'),
    isMain: true,
    onPress() {
      // Edits of a listing that is not on sale are not tracked with this event.
      if (status === ON_SALE) dispatch(my_listings_edit_tap.trackThunk({ itemId }))
      navigation.push('ListingStack', { mode: 'edit', itemId })
    },
  }

  if (status === ON_SALE && isBundle) {
    const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_MY_LISTINGS_GO_TO_OFFER
    const onPress = () => navigation.push('Chat', { itemId, guestId: buyerId, chatSource })
    return [{ name: 'go-to-offer', title: t('selling:go-to-offer'), isMain: true, onPress }]
  }
  if (status === ON_SALE) return [{ name: 'promote', title: t('promote-item:promote'), onPress: promote }, edit]
  // Edit is there in both cases; activation is withheld while the item's authentication is pending
  // review.
  if (status === STOP) {
    return detail?.AuthenticItemStatus?.status === api.AuthenticItemStatus.Status.PENDING_REVIEW
      ? [edit]
      : [activate, edit]
  }
  if (status !== SOLD_OUT) return []

  function relist() {
    dispatch(selling_list_completed_relist_tap.trackThunk())
    navigation.push('ListingStack', { mode: 'new', source: { kind: 'relist', itemId } })
  }
  // For a sold listing each button hangs on a flag: a bundle with `hideViewOrder` set gives an
  // empty array, and `SellingItem` then draws no buttons; any other item with it set gets relist
  // alone.
  return [
    ...(hideViewOrder
      ? []
      : [
          {
            name: 'view-order',
            title: t('selling:view-order'),
            onPress: () => navigation.push('OrderStatus', { itemId }),
          },
        ]),
    ...(isBundle ? [] : [{ name: 'relist', title: t('selling:relist'), isMain: true, onPress: relist }]),
  ]
}
