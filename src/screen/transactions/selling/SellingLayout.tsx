/*
 * Lays out one selling tab: a search field, the paged list with its banners and floating button,
 * and in the listings tab a toolbar whose changes reload the list. `useSellingTab` owns the typed
 * text, the settled keyword and the sort, and feeds the last two to `useTransactionList`, whose
 * rows live in the store's slice for the tab. The data in that slice also supplies the banners,
 * the sort options and the empty state. Unmounting tells the slice that the tab is closed.
 */
import { useScrollToTop } from '@react-navigation/native'
import { useCallback, useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { SystemPushEnableBanner } from '@/core/account/notifications/SystemPushEnableBanner'
import { fetchProfileSellingTab } from '@/core/api/endpoints/profile'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useBulkActionContext } from '@/core/ui/bulk/BulkActionContextProvider'
import { FloatingArea, useFloatingButtonScroll } from '@/core/ui/floating/FloatingArea'
import { type PagedListRef, PagedListView } from '@/core/ui/list/PagedListView'
import { FloatingActionButton, IconButton, ListDivider, SearchBar, spacings, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { itemAsKey } from '@/util/lists'
import { selectTab, sellingTabClosed } from '../myTransactionsSlice'
import { useTransactionList } from '../useTransactionList'
import { EmptySellingTab } from './EmptySellingTab'
import { ListingsToolbar } from './ListingsToolbar'
import { SellingBanners } from './SellingBanners'
import { MyTransactionsSellingItem, SellingItem } from './SellingItem'

const TYPING_PAUSE_MS = 300

type Props = { tab: api.ProfileSellingTab.Kind }

function useSellingTab({ tab }: Props) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const listRef = useRef<PagedListRef<string>>(null)
  const [typed, setTyped] = useState('')
  const [keyword, setKeyword] = useState('')
  const [sort, setSort] = useState<api.MyTransactionsSortOption.Kind>(api.MyTransactionsSortOption.Kind.Kind_NEWEST)
  const data = useAppSelector((state) => selectTab(state, 'selling', tab)?.data)
  // `subject` joins the two values that `load` takes from the user, so it changes when either
  // does.
  const { list, onSelectInProgressTransaction } = useTransactionList({
    side: 'selling',
    tab,
    subject: `${sort} ${keyword}`,
    // A blank search sends no keyword at all instead of an empty one.
    load: (nextPageToken) => fetchProfileSellingTab({ tab, sort, nextPageToken, keyword: keyword || undefined }),
  })
  useScrollToTop(listRef)
  // Runs on unmount, and for the old tab if `tab` ever changed. `void` keeps the cleanup from
  // returning the dispatch result.
  useEffect(() => () => void dispatch(sellingTabClosed(tab)), [dispatch, tab])

  useEffect(() => {
    // Each new text cancels the last timer, so typing "red" with 100 ms between letters sets the
    // keyword once, 300 ms after the "d". Trimming makes "red " the same keyword as "red", which
    // changes nothing.
    const timer = setTimeout(() => setKeyword(typed.trim()), TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [typed])

  const scrollToTop = () => listRef.current?.scrollToOffset({ offset: 0, animated: false })

  function type(text: string) {
    setTyped(text)
    scrollToTop()
  }

  function chooseSort() {
    // Without data there are no options and no applied kind. The sheet marks the kind held in the
    // data, which can differ from `sort` while a request is under way or after it failed.
    const { availableSortOptions = [], appliedSortKind } = data ?? {}
    const changeSort = ({ kind }: api.MyTransactionsSortOption) => {
      // The same choice again is a new try after a failure.
      if (kind === sort) list.refresh()
      // Has no effect for the same kind, since React skips an equal state; hence the refresh
      // above.
      setSort(kind)
      scrollToTop()
    }
    navigation.navigate('SortByBottomSheet', { availableSortOptions, appliedSortKind, changeSort })
  }

  function scrollToTopAndRefresh() {
    scrollToTop()
    list.refresh()
  }

  return { listRef, list, data, typed, type, chooseSort, scrollToTopAndRefresh, onSelectInProgressTransaction }
}

/**
 * Bottom padding that lets the last row scroll clear of the floating button. The safe area inset
 * is added where this is used, as the button itself is raised by it.
 */
const ROOM_FOR_BUTTON = spacings.xLarge + spacings.medium

export function SellingLayout({ tab }: Props) {
  const { t } = useTranslation()
  const margin = useHorizontalMargin()
  const { bottom } = useSafeAreaInsets()
  const { bounceValue, scrollProps } = useFloatingButtonScroll()
  const { listRef, list, data, typed, onSelectInProgressTransaction, ...actions } = useSellingTab({ tab })
  const isListings = tab === api.ProfileSellingTab.Kind.Kind_LISTINGS
  // Without rows the sort button, the floating button and the padding for it all go.
  const hasRows = list.rows.length > 0

  // A stable function, so that typing in the search field gives the list no new `renderRow`.
  const renderRow = useCallback(
    (itemId: string) => {
      const Row = isListings ? MyTransactionsSellingItem : SellingItem
      return <Row itemId={itemId} tab={tab} onSelectInProgressTransaction={onSelectInProgressTransaction} />
    },
    [isListings, tab, onSelectInProgressTransaction],
  )

  // `searchQueryPresent` comes from the keyword stored with the data and not from `typed`, so text
  // still being typed does not change the empty view.
  return (
    <View style={styles.fill}>
      <View style={[styles.search, margin]}>
        <SearchBar value={typed} placeholder={t('selling:search')} style={styles.fill} onChangeText={actions.type} />
        {hasRows && (
          <IconButton
            type={{ name: 'iconOnly' }}
            iconKind="sort_24"
            accessibilityLabel={t('selling:sort')}
            onPress={actions.chooseSort}
          />
        )}
      </View>
      <View style={styles.fill}>
        <PagedListView
          ref={listRef}
          list={list}
          keyOf={itemAsKey}
          renderRow={renderRow}
          ItemSeparatorComponent={ListDivider}
          ListHeaderComponent={
            <>
              <SystemPushEnableBanner />
              {data && <SellingBanners banners={data.banners} />}
            </>
          }
          contentContainerStyle={hasRows ? { paddingBottom: ROOM_FOR_BUTTON + bottom } : undefined}
          empty={<EmptySellingTab tab={tab} searchQueryPresent={!!data?.keyword} />}
          {...scrollProps}
        />
        {hasRows && <ListButton bounceValue={bounceValue} />}
      </View>
      {isListings && <ListingsToolbar onChanged={actions.scrollToTopAndRefresh} />}
    </View>
  )
}

function ListButton({ bounceValue }: Pick<ReturnType<typeof useFloatingButtonScroll>, 'bounceValue'>) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { bottom } = useSafeAreaInsets()
  // The hook sits in the condition but runs on every render, as hooks must. Edit mode hides the
  // button.
  if (useBulkActionContext().isEditing) return null
  return (
    <FloatingArea bounceValue={bounceValue}>
      <FloatingActionButton
        title={t('selling:cta')}
        iconKind="plus_16"
        style={{ marginBottom: bottom }}
        onPress={() => navigation.navigate('ListingStack', { mode: 'new' })}
      />
    </FloatingArea>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  search: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, paddingVertical: spacings.tiny },
})
