import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const getConversation = endpoint({
  type: 'api/conversation/getConversation',
  request: ({ conversationId }: { conversationId: string }) =>
    post('/v1/conversations/get_conversation', new api.GetConversationRequest({ conversationId })),
  response: () => api.GetConversationResponse,
})
