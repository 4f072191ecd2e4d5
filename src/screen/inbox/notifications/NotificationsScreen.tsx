import { useFocusEffect, useScrollToTop } from '@react-navigation/native'
import { isRejected } from '@reduxjs/toolkit'
import { useCallback, useMemo, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { AppState } from 'react-native'
import { requestContentCards } from '@/core/api/endpoints/braze'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { type PagedListRef, PagedListView, type ShownList } from '@/core/ui/list/PagedListView'
import { ListDivider, ListZeroState } from '@/design'
import inboxEmpty from '@/design/art/inbox-empty.svg'
import { braze, type ContentCard } from '@/platform/braze'
import { itemIdAsKey } from '@/util/lists'
import { NotificationItem, PinnedNotification } from './NotificationRows'

const HALF_VISIBLE = { itemVisiblePercentThreshold: 50 }

const isPinned = (card: ContentCard) => card.extras?.pinned === 'true'

const renderCard = (card: ContentCard) =>
  isPinned(card) ? <PinnedNotification card={card} /> : <NotificationItem card={card} />

export function NotificationsScreen() {
  const { t } = useTranslation()
  const listRef = useRef<PagedListRef<ContentCard>>(null)
  useScrollToTop(listRef)

  return (
    <PagedListView
      ref={listRef}
      list={useCards()}
      keyOf={itemIdAsKey}
      renderRow={renderCard}
      ItemSeparatorComponent={Separator}
      empty={
        <ListZeroState
          art={inboxEmpty}
          headline={t('notifications:empty.headline')}
          body={t('notifications:empty.body')}
        />
      }
      viewabilityConfig={HALF_VISIBLE}
      onViewableItemsChanged={useImpressions()}
    />
  )
}

const Separator = ({ leadingItem }: { leadingItem: ContentCard }) => (isPinned(leadingItem) ? null : <ListDivider />)

function useCards(): ShownList<ContentCard> {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const { contentCards: cards, isRefreshingContentCards } = useAppSelector((state) => state.braze)
  const [hasFailed, setHasFailed] = useState(false)
  const rows = useMemo(() => [...cards.filter(isPinned), ...cards.filter((card) => !isPinned(card))], [cards])

  const refresh = useCallback(async () => {
    const hasCards = store.getState().braze.contentCards.length > 0
    setHasFailed(isRejected(await dispatch(requestContentCards(), hasCards ? showToastOnError() : undefined)))
  }, [store, dispatch, showToastOnError])

  // The service syncs by itself and tells of no failure, so only an answer shows that there really are none.
  useFocusEffect(
    useCallback(() => void (store.getState().braze.contentCards.length === 0 && refresh()), [store, refresh]),
  )

  const settled = hasFailed ? 'failed' : 'loaded'
  const isRefreshing = isRefreshingContentCards && rows.length > 0
  return { rows, status: isRefreshingContentCards ? 'loading' : settled, isRefreshing, refresh }
}

/** An impression marks its card as viewed, so they wait until the user leaves: till then what is new stands out. */
function useImpressions() {
  const navigation = useAppNavigation()
  const visible = useRef<string[]>([])
  const seen = useRef(new Set<string>())

  useFocusEffect(
    useCallback(() => {
      function report() {
        for (const id of new Set([...seen.current, ...visible.current])) braze.logContentCardImpression(id)
        seen.current.clear()
      }
      const subscription = AppState.addEventListener('change', (state) => state === 'background' && report())
      return () => {
        subscription.remove()
        report()
      }
    }, []),
  )

  return useCallback(
    ({ viewableItems }: { viewableItems: { item: ContentCard }[] }) => {
      // A hidden list reports that nothing is visible, maybe before it loses the focus.
      if (navigation.isFocused()) for (const id of visible.current) seen.current.add(id)
      visible.current = viewableItems.map(({ item }) => item.id)
    },
    [navigation],
  )
}
