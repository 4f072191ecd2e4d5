import { useLogin } from '@/core/account/useLogin'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import type { api } from '@/schema/api'
import { useAutoLike } from './useAutoLike'

type ChatRequest = {
  itemId: string
  itemDetailContextId?: string
  /** The signed-in user, unless it is given. */
  buyerId?: string
  chatSource: api.TrackRequest.ChatSource
  onOpenNavigationDestination?: string
}

export function useNavigateToChat() {
  const navigation = useAppNavigation()
  const { login } = useLogin()
  const { autoLike } = useAutoLike()

  const navigateToChat = ({ itemId, itemDetailContextId, buyerId, ...params }: ChatRequest) =>
    login((userId) => {
      autoLike({ itemId, itemDetailContextId })
      navigation.navigate('Chat', {
        ...params,
        itemId,
        guestId: buyerId ?? userId,
        itemDetailStateId: itemDetailContextId,
      })
    })

  return { navigateToChat }
}
