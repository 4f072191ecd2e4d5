import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { postChatMessage } from '@/core/api/endpoints/chat'
import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import { itemEvent } from '@/core/item/itemEvents'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api, type Fields } from '@/schema/api'

type Source = { chatSource: api.TrackRequest.ChatSource }
type Post = Source & { request: Fields<api.ChatMessageRequest>; itemDetailStateId?: string }

const chat_message_send = itemEvent<Source>(TrackEventIds.CHAT_MESSAGE_SEND, (request, { chatSource }) => {
  request.chatSource = chatSource
})

export const chatPostChatMessage = createAsyncThunk(
  'chat/chatPostChatMessage',
  async ({ request, ...tracking }: Post, { dispatch, getState }): Promise<api.ChatMessageResponse> => {
    const data = new api.ChatMessageRequest({ ...request, buyerDefaultZipCode: selectPreferredZipCode(getState()) })
    const response = await dispatch(postChatMessage({ data })).unwrap()
    dispatch(chat_message_send.trackThunk({ itemId: data.itemId, ...tracking }))
    return response
  },
)
