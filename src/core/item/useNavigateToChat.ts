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

/** Whoever turns out to be the seller when signing in has no chat with themselves, and stays. */
export function useLoginAsBuyer() {
  const store = useAppStore()
  const { login } = useLogin()
  return (itemId: string, next: (userId: string) => void) =>
    login((userId) => store.getState().entity.items[itemId]?.sellerId !== userId && next(userId))
}

export function useNavigateToChat() {
  const navigation = useAppNavigation()
  const { login } = useLogin()
  const loginAsBuyer = useLoginAsBuyer()
  const { autoLike } = useAutoLike()

  function navigateToChat({ itemId, itemDetailContextId, buyerId, ...params }: ChatRequest) {
    function open(guestId: string) {
      autoLike({ itemId, itemDetailContextId })
      navigation.navigate('Chat', { ...params, itemId, guestId, itemDetailStateId: itemDetailContextId })
    }
    return buyerId ? login(() => open(buyerId)) : loginAsBuyer(itemId, open)
  }

  return { navigateToChat }
}
