import { isFulfilled } from '@reduxjs/toolkit'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { followHashtag, unFollowHashtag } from '@/core/api/endpoints/hashtag'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useBusyAction } from '@/util/useBusyAction'
import { community_page_follow_comp } from './communityEvents'
import { selectIsHashtagFollower } from './hashtagSlice'

const DEBOUNCE_MS = 300

export function useToggleFollowCommunityHashtag(hashtag: string) {
  const { t } = useTranslation()
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { login, isLoggedIn } = useLogin()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()
  const { run } = useBusyAction()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  async function send(follows: boolean) {
    const outcome = await dispatch((follows ? followHashtag : unFollowHashtag)({ hashtag }), showToastOnError())
    if (!isFulfilled(outcome)) return
    if (follows) dispatch(community_page_follow_comp.trackThunk({ community: hashtag }))
    const text = follows ? 'community-hashtag:now-following-hashtag' : 'community-hashtag:now-not-following-hashtag'
    showToast(t(text), 'dark', { key: hashtag })
  }

  function toggleHashtagFollow() {
    // Decided at the press: whoever signs in for it wanted to follow, even if that account already does.
    const follows = !selectIsHashtagFollower(store.getState(), hashtag)
    clearTimeout(timer.current)
    timer.current = setTimeout(() => {
      // The wish outlasts the page, but no sign-in opens over another one.
      if (isLoggedIn() || navigation.isFocused()) login(() => run(() => send(follows)))
    }, DEBOUNCE_MS)
  }

  return { toggleHashtagFollow }
}
