/*
 * Fetches a conversation by its id and opens it as an existing one, marked as coming from a
 * notification.
 */
import { useCallback } from 'react'
import { getConversation } from '@/core/api/endpoints/conversation'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'

export function useOpenConversation() {
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()

  return useCallback(
    async (conversationId: string) => {
      const result = await dispatch(getConversation({ conversationId }), ({ friendlyErrorMessage }) =>
        showAlert({ message: friendlyErrorMessage }),
      )
      // Only a fulfilled result carries a payload to read. A rejected request or a reply without a
      // conversation leaves undefined, and no screen opens.
      const conversation = getConversation.fulfilled.match(result) ? result.payload.conversation : undefined
      if (!conversation) return
      const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_NOTIFICATION
      openRoute('Conversation', { type: 'existing', conversation, chatSource })
    },
    [dispatch, showAlert],
  )
}
