import { useCallback, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { getReviewsSummary, getUserStats } from '@/core/api/endpoints/user'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowGenericToastOnError } from '@/core/api/toastOnError'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { SellerBadges } from '@/core/user/SellerBadges'
import { SectionTitle, spacings, useHorizontalPadding } from '@/design'
import { selectReviewsSummary } from '@/screen/reviews/reviewsSlice'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'
import { PublicProfileSummary } from '../header/PublicProfileSummary'
import { ProfileNotHeld } from '../ProfileNotHeld'
import { useUserProfile } from '../useUserProfile'
import { ExpandableText } from './ExpandableText'
import { PublicProfileAboutEntries } from './PublicProfileAboutEntries'
import { PublicProfileAboutReviewsSection } from './PublicProfileAboutReviewsSection'

export function PublicProfileAboutScreen() {
  const { t } = useTranslation()
  const { userId } = useAppRouteParams('PublicProfileAbout')
  const { held, failure, retry } = useBindings(userId)
  const padding = useHorizontalPadding()
  const reviews = useAppSelector((state) => selectReviewsSummary(state, userId)?.data)
  if (!held) return <ProfileNotHeld failure={failure} onRetry={retry} />
  const introduction = held.profile.introduction.trim()

  return (
    <ScrollView testID="publicProfileAbout" contentContainerStyle={styles.content}>
      <PublicProfileSummary {...held} />
      <SectionTitle title={t('public-profile:section-titles.about')} />
      {introduction !== '' && (
        <View style={[styles.introduction, padding]}>
          <ExpandableText typography="p2" numberOfLines={4}>
            {introduction}
          </ExpandableText>
        </View>
      )}
      <PublicProfileAboutEntries profile={held.profile} />
      <SellerBadges userId={userId} />
      {reviews?.sellerSummary && (
        <PublicProfileAboutReviewsSection userId={userId} summary={reviews.sellerSummary} type="seller" />
      )}
      {reviews?.buyerSummary && (
        <PublicProfileAboutReviewsSection userId={userId} summary={reviews.buyerSummary} type="buyer" />
      )}
    </ScrollView>
  )
}

function useBindings(userId: string) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const showGenericToastOnError = useShowGenericToastOnError()
  const { held, failure, reload } = useUserProfile(userId)

  const loadSections = useCallback(() => {
    const toastWithout =
      (select: (state: AppState) => unknown): ErrorHandler =>
      (error) => {
        if (!select(store.getState())) showGenericToastOnError()(error)
      }
    const requests = [
      dispatch(
        getUserStats({ userId }),
        toastWithout((state) => state.entity.userBadges[userId]),
      ),
      dispatch(
        getReviewsSummary({ userId }),
        toastWithout((state) => selectReviewsSummary(state, userId)?.data),
      ),
    ]
    return () => {
      for (const request of requests) request.abort()
    }
  }, [store, dispatch, showGenericToastOnError, userId])

  const loadAll = useCallback(() => {
    reload()
    return loadSections()
  }, [reload, loadSections])

  useEffect(() => loadSections(), [loadSections])
  useAppActiveEffect(loadAll)

  return { held, failure, retry: loadAll }
}

const styles = StyleSheet.create({
  content: { paddingBottom: spacings.large },
  introduction: { paddingVertical: spacings.tiny },
})
