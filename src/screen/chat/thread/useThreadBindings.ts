import { useRoute } from '@react-navigation/native'
import { useCallback, useEffect } from 'react'
import { getChatUnread } from '@/core/api/endpoints/chat'
import { getUserStickerPacks } from '@/core/api/endpoints/stickerPacks'
import { doNothing } from '@/core/api/errorHandlers'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { type AppThunk, useAppDispatch } from '@/core/store/hooks'
import { useFocusEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'

type Load = AppThunk<Promise<{ meta: { requestStatus: string } }>>

/** No thread polls: it loads when it comes into sight, and when what it holds is known to be out of date. */
export function useThreadBindings(loadNewest: (() => Load) | undefined, isStale: boolean) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showToastOnError = useShowToastOnError()
  const { params } = useRoute()

  // Loading a thread marks it as read.
  const countUnread = useCallback(
    ({ meta }: { meta: { requestStatus: string } }) => {
      if (meta.requestStatus === 'fulfilled') dispatch(getChatUnread(), doNothing)
    },
    [dispatch],
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: a link to the open thread brings new parameters, and no new focus
  useFocusEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      if (loadNewest) dispatchWAC(loadNewest(), doNothing).then(countUnread)
    },
    [loadNewest, countUnread, params],
  )
  useFocusEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(getUserStickerPacks(), doNothing))

  useAppActiveEffect(() => {
    if (loadNewest && navigation.isFocused()) dispatch(loadNewest(), doNothing).then(countUnread)
  })

  useEffect(() => {
    if (loadNewest && isStale) dispatch(loadNewest(), showToastOnError())
  }, [dispatch, loadNewest, isStale, showToastOnError])
}
