/*
 * Derives what the cart screens show from the cart's ids and groups and from the shared item
 * entities. The groups say what is in the cart, the entities say what is still on sale and at
 * which price, and most selectors combine the two. Each make function builds a new selector, so a
 * component can keep one of its own for its arguments.
 */
import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'

type Items = AppState['entity']['items']
type Group = api.CartEntry.ItemGroup
type Entry = api.CartEntry.Item

export const selectCartItemGroups = (state: AppState) => state.cart.cartItemGroups
const selectItemIds = (state: AppState) => state.cart.sortedCartItemIds
const selectItems = (state: AppState) => state.entity.items
const selectGivenGroup = (_: AppState, { itemGroup }: { itemGroup: Group }) => itemGroup

/**
 * An item that isn't loaded counts as unavailable here, while selectCartItemCount in the slice
 * counts it as on sale.
 */
const isAvailable = (items: Items, itemId: string) => items[itemId]?.status === api.Item.Status.ON_SALE

const availableIn = (groups: Group[], items: Items) =>
  groups.flatMap((group) => group.items).filter(({ itemId }) => isAvailable(items, itemId))

/**
 * With items at 10 and 20 of which the second is sold, the result is 10. No groups give 0.
 */
const subtotalOf = (groups: Group[], items: Items) =>
  availableIn(groups, items).reduce((sum, { itemId }) => sum + (items[itemId]?.price ?? 0), 0)

/**
 * Builds a new group with the other fields copied, since the one in the store must not be changed.
 */
const withItems = (group: Group, items: Entry[]) => new api.CartEntry.ItemGroup({ ...group, items })

/**
 * Returns a plain function without memoization, as the check yields a boolean and no new object.
 */
export const makeIsItemInCartSelector =
  () =>
  (state: AppState, { itemId }: { itemId: string }) =>
    selectItemIds(state).includes(itemId)

export const makeListAvailableCartItemIdsSelector = () =>
  createAppSelector('makeListAvailableCartItemIdsSelector', [selectCartItemGroups, selectItems], (groups, items) =>
    availableIn(groups, items).map(({ itemId }) => itemId),
  )

export const makeCartSubtotalSelector = () =>
  createAppSelector('makeCartSubtotalSelector', [selectCartItemGroups, selectItems], subtotalOf)

/**
 * True once each id in the cart has its entity, and therefore also for an empty cart.
 */
export const makeCartItemsPreparedSelector = () =>
  createAppSelector('makeCartItemsPreparedSelector', [selectItemIds, selectItems], (itemIds, items) =>
    itemIds.every((itemId) => !!items[itemId]),
  )

/**
 * One item in an active bundle offer is enough, in whichever group it is.
 */
export const makeIsAnyBundleOfferInProgress = () =>
  createAppSelector('makeIsAnyBundleOfferInProgress', [selectCartItemGroups], (groups) =>
    groups.some((group) => group.items.some((item) => item.isInActiveBundleOffer)),
  )

export const makeItemGroupWithAvailableItems = () =>
  createAppSelector('makeItemGroupWithAvailableItems', [selectGivenGroup, selectItems], (group, items) =>
    withItems(group, availableIn([group], items)),
  )

/**
 * Keeps the order within both parts: a sold, b and c on sale becomes b, c, a. Nothing is dropped,
 * unlike in makeItemGroupWithAvailableItems.
 */
export const makeSortItemGroupAvailableItemsOnTop = () =>
  createAppSelector('makeSortItemGroupAvailableItemsOnTop', [selectGivenGroup, selectItems], (group, items) =>
    withItems(group, [
      ...availableIn([group], items),
      ...group.items.filter(({ itemId }) => !isAvailable(items, itemId)),
    ]),
  )

export const makeItemGroupSubtotalSelector = () =>
  createAppSelector('makeItemGroupSubtotalSelector', [selectGivenGroup, selectItems], (group, items) =>
    subtotalOf([group], items),
  )

/**
 * Compares with the present groups, so recommendations vanish when the seller's last group leaves
 * the cart, without another opening. A group whose items are all sold still keeps its seller's.
 */
export const makeFilterSellerRecommendationsWithAvailableSellers = () =>
  createAppSelector(
    'makeFilterSellerRecommendationsWithAvailableSellers',
    [selectCartItemGroups, (state) => state.cart.cartSellerRecommendedItems],
    (groups, recommendations) =>
      recommendations.filter(
        ({ sellerId, itemIds }) => itemIds.length > 0 && groups.some((group) => group.sellerId === sellerId),
      ),
  )
