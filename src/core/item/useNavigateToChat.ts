import { useLogin } from '@/core/account/useLogin'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppStore } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import type { ChatDestination } from './ChatContext'
import { useAutoLike } from './useAutoLike'

type ChatRequest = {
  itemId: string
  itemDetailContextId?: string
  /** The signed-in user, unless it is given. */
  buyerId?: string
  chatSource: api.TrackRequest.ChatSource
  onOpenNavigationDestination?: ChatDestination
}

export function useNavigateToChat() {
  const navigation = useAppNavigation()
  const store = useAppStore()
  const { login } = useLogin()
  const { autoLike } = useAutoLike()

  const navigateToChat = ({ itemId, itemDetailContextId, buyerId, ...params }: ChatRequest) =>
    login((userId) => {
      // Somebody who has just signed in may turn out to be the seller, who has no chat with themselves.
      if (!buyerId && store.getState().entity.items[itemId]?.sellerId === userId) return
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
