import { getInvitationUrl } from '@/core/api/endpoints/invitation'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useSystemShare } from '@/core/ui/useSystemShare'
import { useBusyAction } from '@/util/useBusyAction'
import { invitepage_share_link_tap } from './referralEvents'

export function useReferringItemId() {
  const route = useAppRoute()
  return route.name === 'InviteFriend' || route.name === 'InviteStatus' ? route.params?.itemId : undefined
}

/** Gives the message with the user's link, fetched if need be; nothing after a failure or when the user has left. */
export function useInvitationMessage() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showToastOnError = useShowToastOnError()
  const held = () => store.getState().invitation.invitationUrlResponse

  return async () => {
    if (!held()) await dispatch(getInvitationUrl(), showToastOnError())
    return navigation.isFocused() ? held()?.message : undefined
  }
}

export function useShareLink(source: 'invitepage_friend' | 'invitepage_status') {
  const dispatch = useAppDispatch()
  const itemId = useReferringItemId()
  const readMessage = useInvitationMessage()
  const systemShare = useSystemShare()
  const { run } = useBusyAction()

  return () =>
    void run(async () => {
      const message = await readMessage()
      if (message === undefined) return
      dispatch(invitepage_share_link_tap.trackThunk({ itemId, source }))
      systemShare({ message })
    })
}
