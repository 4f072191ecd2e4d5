/*
 * Opens the chat about an item after making sure that someone is signed in. With a given buyer,
 * login is enough; otherwise the signed-in user becomes the buyer, and `useLoginAsBuyer` stops
 * there if that user sells the item.
 */
import { useLogin } from '@/core/account/useLogin'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import type { api } from '@/schema/api'
import type { ChatDestination } from './ChatContext'
import { useAutoLike } from './useAutoLike'
import { useLoginAsBuyer } from './useLoginAsBuyer'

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
  const { login } = useLogin()
  const loginAsBuyer = useLoginAsBuyer()
  const { autoLike } = useAutoLike()

  function navigateToChat({ itemId, itemDetailContextId, buyerId, ...params }: ChatRequest) {
    // Runs once login is through, so the automatic like sees the signed-in user.
    function open(guestId: string) {
      autoLike({ itemId, itemDetailContextId })
      navigation.navigate('Chat', { ...params, itemId, guestId, itemDetailStateId: itemDetailContextId })
    }
    // A seller opening a buyer's chat must pass `buyerId`, since the other branch turns sellers
    // away.
    return buyerId ? login(() => open(buyerId)) : loginAsBuyer(itemId, open)
  }

  return { navigateToChat }
}
