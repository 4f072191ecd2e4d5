import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { getNews } from '@/core/api/endpoints/news'
import { errorResultOf } from '@/core/api/errorResult'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector, useAppStore } from '@/core/store/hooks'
import { useFocusEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { useAlert } from '@/core/ui/useAlert'

/** Loads the article at first, and again on a return that finds another one in its place. */
export function useNews(newsId: string) {
  const { t } = useTranslation()
  const store = useAppStore()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const held = useAppSelector((state) => state.news)
  const hasAsked = useRef(false)

  useFocusEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      if (hasAsked.current && store.getState().news.newsId === newsId) return
      hasAsked.current = true
      dispatchWAC(getNews({ newsId })).then((action) => {
        const failure = errorResultOf(action)
        if (!failure) return
        showAlert({
          title: t('common:error'),
          message: failure.friendlyErrorMessage,
          dismissButton: { text: t('common:ok'), onPress: () => navigation.goBack() },
          options: { cancelable: false },
        })
      })
    },
    [newsId],
  )

  return { news: held.newsId === newsId ? held.news : undefined, isLoading: held.isLoading }
}
