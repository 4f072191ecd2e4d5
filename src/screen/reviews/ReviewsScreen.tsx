import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { getReviewHistory } from '@/core/api/endpoints/user'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { type PagedListRef, PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { ReviewsRow } from '@/core/user/ReviewsRow'
import { ListDivider, ListZeroState, LoadingStateOverlay } from '@/design'
import commentsEmpty from '@/design/art/comments-empty.svg'
import type { api } from '@/schema/api'
import { ReviewsFeedback } from './ReviewsFeedback'
import { ReviewsSummary } from './ReviewsSummary'
import { public_profile_all_reviews_view } from './reviewEvents'
import { getNumberNegativeFeedbackOnClose, reviewKey, selectReviewHistory } from './reviewsSlice'

const MIN_OVERLAY_MS = 250

/** So that a quick answer to a filter doesn't only flicker. */
function useHeld(isOn: boolean) {
  const [isHeld, setIsHeld] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => {
    if (!isOn) return
    setIsHeld(true)
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setIsHeld(false), MIN_OVERLAY_MS)
  }, [isOn])
  useEffect(() => () => clearTimeout(timer.current), [])
  return isOn || isHeld
}

const renderRow = (review: api.Review) => <ReviewsRow review={review} />

export function ReviewsScreen() {
  const { userId } = useAppRouteParams('Reviews')
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { bottom } = useSafeAreaInsets()
  const listRef = useRef<PagedListRef<api.Review>>(null)
  const isMine = useAppSelector((state) => state.auth.currentUserID === userId)
  const starRatings = useAppSelector((state) => selectReviewHistory(state, userId)?.options.starRatings)
  const list = usePagedList({
    select: (state) => selectReviewHistory(state, userId)?.list,
    load: (nextPageToken) => getReviewHistory(nextPageToken ? { userId, nextPageToken, starRatings } : { userId }),
    subject: userId,
    freshFor: Number.POSITIVE_INFINITY,
  })
  const isCovered = useHeld(isLoading(list))

  useViewEvent(public_profile_all_reviews_view)
  useEffect(() => {
    dispatch(getNumberNegativeFeedbackOnClose())
  }, [dispatch])
  useLayoutEffect(
    () => navigation.setOptions({ title: t(isMine ? 'my-reviews:my-reviews' : 'my-reviews:reviews') }),
    [navigation, isMine, t],
  )

  function show(filter: { starRatings?: api.StarRating; feedbackOptionIds?: number }) {
    listRef.current?.scrollToOffset({ offset: 0, animated: false })
    list.refreshWith(getReviewHistory({ userId, ...filter }))
  }

  return (
    <View style={styles.fill}>
      <ReviewsSummary userId={userId} onPress={(stars) => show({ starRatings: stars })} />
      <PagedListView
        ref={listRef}
        list={{ ...list, isRefreshing: false, refresh: () => show({ starRatings }) }}
        keyOf={reviewKey}
        renderRow={renderRow}
        ItemSeparatorComponent={ListDivider}
        ListHeaderComponent={<ReviewsFeedback userId={userId} onPress={(id) => show({ feedbackOptionIds: id })} />}
        placeholder={<View />}
        contentContainerStyle={{ paddingBottom: bottom }}
        empty={<ListZeroState art={commentsEmpty} headline={t('my-reviews:no-reviews')} />}
      />
      {isCovered && <LoadingStateOverlay />}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
