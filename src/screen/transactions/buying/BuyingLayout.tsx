/*
 * Lists the purchases of one buying tab, and opens the order or a resale from a row.
 * `useTransactionList` supplies the paged list for `tab`, whose rows are bare item ids. Each row
 * looks up its own item, chip and order price in the store, so a change to one item redraws that
 * row and not the whole list.
 */
import { useScrollToTop } from '@react-navigation/native'
import { memo, useCallback, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { SystemPushEnableBanner } from '@/core/account/notifications/SystemPushEnableBanner'
import { fetchProfileBuyingTab } from '@/core/api/endpoints/profile'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { type PagedListRef, PagedListView } from '@/core/ui/list/PagedListView'
import { ListDivider, ListZeroState, TextButton } from '@/design'
import buyingEmpty from '@/design/art/buying-empty.svg'
import { api } from '@/schema/api'
import { itemAsKey } from '@/util/lists'
import { selectTab } from '../myTransactionsSlice'
import { TransactionRow } from '../TransactionRow'
import { buying_list_completed_relist_tap } from '../transactionEvents'
import { useTransactionList } from '../useTransactionList'

type Props = { tab: api.ProfileBuyingTab.Kind }

export function BuyingLayout({ tab }: Props) {
  const { bottom } = useSafeAreaInsets()
  // The list and `useScrollToTop` share this ref: tapping the tab that is already active scrolls
  // the list up through it.
  const listRef = useRef<PagedListRef<string>>(null)
  const { list, onSelectInProgressTransaction } = useTransactionList({
    side: 'buying',
    tab,
    // The token alone tells the pages apart: the slice takes a request without one as a first
    // page, and one with a token as a continuation.
    load: (nextPageToken) =>
      fetchProfileBuyingTab({ tab, nextPageToken, sort: api.MyTransactionsSortOption.Kind.Kind_NAME_A_TO_Z }),
  })
  useScrollToTop(listRef)

  // Kept stable so that a redraw of the layout doesn't hand the list a new row renderer. It
  // changes with the tab or the select callback, which the rows get as props.
  const renderRow = useCallback(
    (itemId: string) => (
      <MyTransactionsBuyingItem
        itemId={itemId}
        tab={tab}
        onSelectInProgressTransaction={onSelectInProgressTransaction}
      />
    ),
    [tab, onSelectInProgressTransaction],
  )

  return (
    <PagedListView
      ref={listRef}
      list={list}
      keyOf={itemAsKey}
      renderRow={renderRow}
      ItemSeparatorComponent={ListDivider}
      ListHeaderComponent={SystemPushEnableBanner}
      contentContainerStyle={{ paddingBottom: bottom }}
      empty={<EmptyBuyingTab />}
    />
  )
}

type RowProps = Props & { itemId: string; onSelectInProgressTransaction: (itemId: string) => void }

const MyTransactionsBuyingItem = memo(function MyTransactionsBuyingItem({
  itemId,
  tab,
  onSelectInProgressTransaction,
}: RowProps) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const item = useAppSelector((state) => state.entity.items[itemId])
  const todo = useAppSelector((state) => selectTab(state, 'buying', tab)?.data?.itemTodos[itemId])
  const price = useAppSelector((state) => selectTab(state, 'buying', tab)?.data?.orderPrices[itemId])
  // False as well while no details are held for the item, so a bundle is known as one only once
  // its details are in the store.
  const isBundle = useAppSelector((state) => state.entity.itemDetails[itemId]?.type === api.ItemType.ITEM_TYPE_BUNDLE)
  // Has to stay below the hooks, which must run in the same order on each render. An id without an
  // item in the store gives an empty row.
  if (!item) return null
  const isInProgress = tab === api.ProfileBuyingTab.Kind.Kind_IN_PROGRESS
  // After a refund the item is the seller's again, or somebody else's.
  const canResell = !isInProgress && !isBundle && item.status === api.Item.Status.SOLD_OUT && item.buyerId !== ''

  // The select callback runs only on the in-progress tab and comes before the push; a completed
  // order just opens.
  function open() {
    if (isInProgress) onSelectInProgressTransaction(itemId)
    navigation.push('OrderStatus', { itemId })
  }

  function resell() {
    dispatch(buying_list_completed_relist_tap.trackThunk())
    navigation.push('ListingStack', { mode: 'new', source: { kind: 'resell', itemId } })
  }

  // `false` when resale isn't offered, which `TransactionRow` takes as no buttons: the name may
  // then fill two lines and no space is kept at the lower end.
  const buttons = canResell && <TextButton kind="filledGray" size="small" title={t('buying:resell')} onPress={resell} />
  return <TransactionRow item={item} price={price} todo={todo} buttons={buttons} onPress={open} />
})

function EmptyBuyingTab() {
  const { t } = useTranslation()
  return (
    <ListZeroState
      art={buyingEmpty}
      headline={t('buying:empty-headline')}
      body={t('buying:empty-body')}
      ctaButtonProps={{ title: t('buying:start-shopping'), onPress: () => resetToRootScreen() }}
    />
  )
}
