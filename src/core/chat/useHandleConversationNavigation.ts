import { NavigationContext } from '@react-navigation/native'
import { use, useCallback } from 'react'
import { refusalOf } from '@/core/api/apiError'
import { getConversation, getDirectMessageConversation } from '@/core/api/endpoints/conversation'
import type { ErrorHandler } from '@/core/api/errorResult'
import { dispatchOpening, openRoute } from '@/core/navigation/openRoute'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'

type Request = { chatSource: api.TrackRequest.ChatSource } & (
  | { type: 'conversation'; conversation: api.Conversation }
  | { type: 'conversation-id'; conversationId: string }
  | { type: 'unknown'; otherParticipantUserId: string }
)

const isNotFound = (action: { payload: unknown }) => refusalOf(action)?.code === api.Error.Code.NOT_FOUND

/** The one way into a direct conversation. It does nothing unless somebody is signed in when it is called. */
export function useHandleConversationNavigation() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  // Links are also handled outside of screens.
  const navigation = use(NavigationContext)

  return useCallback(
    async (request: Request) => {
      if (store.getState().auth.currentUserID === undefined) return
      const { chatSource } = request
      const isInFront = () => navigation?.isFocused() ?? true
      const alertOnError: ErrorHandler = ({ friendlyErrorMessage }) => showAlert({ message: friendlyErrorMessage })
      const open = (conversation: api.Conversation | null) =>
        conversation && openRoute('Conversation', { type: 'existing', conversation, chatSource })

      if (request.type === 'conversation') {
        const params = { type: 'existing', conversation: request.conversation, chatSource }
        if (isInFront()) dispatchOpening({ type: 'PUSH', name: 'Conversation', params })
      } else if (request.type === 'conversation-id') {
        const result = await dispatch(getConversation({ conversationId: request.conversationId }), alertOnError)
        if (getConversation.fulfilled.match(result)) open(result.payload.conversation)
      } else {
        const { otherParticipantUserId } = request
        const result = await dispatch(getDirectMessageConversation({ otherParticipantUserId }), (failure) => {
          if (!isNotFound(failure.action)) alertOnError(failure)
        })
        if (!isInFront()) return
        if (getDirectMessageConversation.fulfilled.match(result)) open(result.payload.conversation)
        else if (isNotFound(result)) openRoute('Conversation', { type: 'new', otherParticipantUserId, chatSource })
      }
    },
    [store, dispatch, showAlert, navigation],
  )
}
