import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { useChat, useChatRecipientId } from '../state/chatHooks'
import { LabeledAvatar } from '../thread/LabeledAvatar'

export function ChatHeaderTitle() {
  const userId = useChatRecipientId()
  const isSignedIn = useAppSelector(selectCurrentUserID) !== undefined
  // The name comes with the answer that opens the chat.
  const isOpened = useChat((chat) => chat.opened)
  return userId && isSignedIn && isOpened ? <LabeledAvatar userId={userId} /> : null
}
