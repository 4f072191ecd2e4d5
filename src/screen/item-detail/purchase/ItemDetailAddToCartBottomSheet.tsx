/*
 * Confirms in a bottom sheet that an item was added to the cart, and offers more from its seller.
 * The item and the recommendations are read from the store under the route's id, so the header can
 * show before the recommendations are there. The ways out, to the cart, a profile or another item,
 * or by just closing, go through one hook that tracks a single reason for each time the sheet is
 * open. Its dismissal also resets the recommendations in the store.
 */
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { MoreFromSellerHeader } from '@/core/cart/MoreFromSellerHeader'
import { item_slide_up_modal_dismiss } from '@/core/item/itemEvents'
import { makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { itemSlice } from '@/core/item/itemSlice'
import { MinimizedItemList } from '@/core/item/MinimizedItemList'
import { GridItemListRow, useTransformItemIdsForGridItemListRow } from '@/core/item/tile/GridItemListRow'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { Divider, Image, SectionTitle, spacings, Text, TextButton, useIsAccessibilityFontScale } from '@/design'
import type { api } from '@/schema/api'
import { useIsScreenReaderEnabled } from '@/util/useIsScreenReaderEnabled'

type Reason = 'dismiss' | 'seller_profile' | 'new_item' | 'cart'
type ListProps = { itemIds: string[]; onItemPress: (itemId: string) => void }

const HALF_AND_FULL = ['45%', '85%']
const FULL = ['85%']

export function ItemDetailAddToCartBottomSheet() {
  const { t } = useTranslation()
  const { itemId } = useAppRouteParams('ItemDetailAddToCartBottomSheet')
  const isScreenReaderEnabled = useIsScreenReaderEnabled()
  const hasLargeText = useIsAccessibilityFontScale()
  // With a screen reader or large text the sheet has just the tall step, so that nobody has to
  // drag it up from 45% to reach the content.
  const snapPoints = isScreenReaderEnabled || hasLargeText ? FULL : HALF_AND_FULL
  const item = useItemSelector(makeSelectItem, itemId)
  // While this is undefined only the header shows. An entry with empty lists still brings up the
  // scroll view and the seller's header.
  const recommendations = useAppSelector((state) => state.item.bundleRecommendations[itemId])
  const { openItem, openProfile, openCart, onDismiss } = useLeaveSheet(itemId)

  return (
    <BottomSheetScreen title={t('cart:added-to-cart')} expandable snapPoints={snapPoints} onDismiss={onDismiss}>
      {item && <AddedToCartHeader item={item} onCartPress={openCart} />}
      <Divider />
      {item && recommendations && (
        <BottomSheetScrollView noHorizontalPadding noTopPadding>
          <ItemsFromSellerInCart
            sellerId={item.sellerId}
            itemIds={recommendations.itemsFromSellerCurrentlyInCart}
            onItemPress={openItem}
          />
          <MoreFromSellerHeader sellerId={item.sellerId} onProfilePress={openProfile} />
          <SellerRecommendedItems itemIds={recommendations.recommendedItemIds} onItemPress={openItem} />
        </BottomSheetScrollView>
      )}
    </BottomSheetScreen>
  )
}

/**
 * The three open functions leave for another screen, while onDismiss answers the sheet's own
 * closing. That closing may follow one of the others, so they share one record of the reason.
 */
function useLeaveSheet(addedItemId: string) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  // A ref and not state: it changes at once, so a second press before the next render already sees
  // it.
  const hasReason = useRef(false)

  /** Only the first reason counts. */
  function record(reason: Reason) {
    if (hasReason.current) return false
    hasReason.current = true
    dispatch(item_slide_up_modal_dismiss.trackThunk({ source: reason }))
    return true
  }

  // For the cart, 'cart' is recorded, the sheet goes back, and then the cart opens. If the closing
  // sheet calls onDismiss, record finds a reason and sends nothing more. A second press stops at
  // the first line; otherwise goBack would run again and could take away the page below.
  function leaveFor(reason: Reason, open: () => void) {
    if (!record(reason)) return
    navigation.goBack()
    runAfterNavigation(open)
  }

  const source = { additionalSources: ['item_recommendation_modal'] }
  return {
    // push puts a new item page on the stack, where navigate could reuse an ItemDetail already
    // showing. The source goes along with the item alone, not with the profile or the cart.
    openItem: (itemId: string) => leaveFor('new_item', () => navigation.push('ItemDetail', { itemId, source })),
    openProfile: (userId: string) => leaveFor('seller_profile', () => navigation.push('PublicProfile', { userId })),
    openCart: () => leaveFor('cart', () => navigation.navigate('Cart', {})),
    onDismiss() {
      // Outside record's check, since the reset is due however the sheet was left.
      dispatch(itemSlice.actions.resetRecommendedItems({ itemId: addedItemId }))
      record('dismiss')
    },
  }
}

function AddedToCartHeader({ item, onCartPress }: { item: api.Item; onCartPress: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={styles.header}>
      <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" accessibilityLabel="" style={styles.photo} />
      <Text typography="p2" numberOfLines={2} style={styles.name}>
        {item.name}
      </Text>
      <TextButton kind="filledPrimary" size="small" title={t('cart:go-to-cart')} onPress={onCartPress} />
    </View>
  )
}

function ItemsFromSellerInCart({ sellerId, itemIds, onItemPress }: ListProps & { sellerId: string }) {
  const { t } = useTranslation()
  const sellerName = useAppSelector((state) => state.entity.users[sellerId]?.name)
  // The title counts several items and names their seller, so the section needs at least 2 ids and
  // a user already in the store. A single id draws nothing.
  if (itemIds.length < 2 || !sellerName) return null
  return (
    <>
      <SectionTitle
        title={t('cart:number-items-from-seller-title', { itemCount: itemIds.length, sellerName })}
        info={
          <Text typography="p3" color="mediumGray">
            {t('cart:number-items-from-seller-subtitle')}
          </Text>
        }
      />
      <MinimizedItemList itemIds={itemIds} onItemPress={onItemPress} />
    </>
  )
}

function SellerRecommendedItems({ itemIds, onItemPress }: ListProps) {
  // The first id of a row is its key, so no two rows may start with the same id.
  return useTransformItemIdsForGridItemListRow(itemIds).map((row) => (
    <GridItemListRow key={row[0]} itemIds={row} onPressItem={onItemPress} />
  ))
}

/**
 * The name takes the room left between photo and button but keeps at least 30% of the width. When
 * large text widens the button beyond what remains, the button wraps to a new line instead of
 * squeezing the name.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacings.xSmall,
    padding: spacings.xSmall,
  },
  photo: { width: 48, height: 48, borderRadius: 2 },
  name: { flex: 1, minWidth: '30%' },
})
