/*
 * Wraps the chat and offer endpoints in thunks that add what the screens would otherwise repeat:
 * the preferred zip code and the analytics. The message thunks unwrap the inner request, so its
 * failure becomes their own. The offer answers track the tap first, then send the request and act
 * on its outcome.
 */
import { refusalOf } from '@/core/api/apiError'
import { getChatMessages, postChatMessage } from '@/core/api/endpoints/chat'
import { acceptOfferAsSeller, declineOffer } from '@/core/api/endpoints/offer'
import { getTodoCount } from '@/core/api/endpoints/todo'
import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import type { ChatKey } from '@/core/item/ChatContext'
import { refreshHeldItem } from '@/core/item/itemOperations'
import { offer_accept, offer_comp, offer_counter_decline, offer_decline, offer_err } from '@/core/offer/offerEvents'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api, type Fields } from '@/schema/api'
import { chat_message_send } from './chatEvents'

type Post = {
  data: Fields<api.ChatMessageRequest>
  chatSource: api.TrackRequest.ChatSource
  itemDetailStateId?: string
}
type Load = ChatKey & { oldestMessageId?: number; isManualRefresh?: boolean }
/**
 * seenPrice is the price the user was answering, sent along with the offer's id.
 */
type OfferAnswer = ChatKey & { offerId: string; seenPrice: number; message: api.ChatMessage }

export const chatPostChatMessage = createAsyncThunk(
  'chat/chatPostChatMessage',
  async ({ data: fields, ...tracking }: Post, { dispatch, getState }): Promise<api.ChatMessageResponse> => {
    // The zip code comes after the spread, so it replaces one given in the fields.
    const data = new api.ChatMessageRequest({ ...fields, buyerDefaultZipCode: selectPreferredZipCode(getState()) })
    const response = await dispatch(postChatMessage({ data })).unwrap()
    // Reached only if unwrap didn't throw, so a failed post is not counted as a sent message.
    dispatch(chat_message_send.trackThunk({ type: 'chat', itemId: data.itemId, ...tracking }))
    return response
  },
)

export const chatGetChatMessages = createAsyncThunk(
  'chat/chatGetChatMessages',
  (load: Load, { dispatch, getState, signal }): Promise<api.ChatMessageResponse> => {
    const userPreferredZipCode = selectPreferredZipCode(getState())
    // Passing the signal on lets an abort of this thunk reach the inner request too.
    return dispatch(getChatMessages({ ...load, userPreferredZipCode }, { signal })).unwrap()
  },
)

export const chatDeclineOffer = createAsyncThunk(
  'chat/chatDeclineOffer',
  async (answer: OfferAnswer & { currentUserIsSeller: boolean }, { dispatch }) => {
    const { offerId, seenPrice, currentUserIsSeller, ...about } = answer
    // A seller declines an offer while a buyer declines a counteroffer, hence two events. Either
    // is sent before the request, so it counts the tap and not the result.
    dispatch((currentUserIsSeller ? offer_decline : offer_counter_decline).trackThunk(about))
    const outcome = await dispatch(declineOffer({ offerId, seenPrice }))
    // Runs after a failure too, because a decline can fail when the offer has already lapsed, and
    // the held item would go on showing it.
    dispatch(refreshHeldItem(about.itemId))
    return outcome
  },
)

export const chatAcceptOfferAsSeller = createAsyncThunk(
  'chat/chatAcceptOfferAsSeller',
  async ({ offerId, seenPrice, ...about }: OfferAnswer, { dispatch }) => {
    const { itemId, guestId, message } = about
    dispatch(offer_accept.trackThunk(about))
    const outcome = await dispatch(acceptOfferAsSeller({ offerId, seenPrice, itemId }))
    if (acceptOfferAsSeller.fulfilled.match(outcome)) {
      dispatch(offer_comp.trackThunk(about))
      // The sale waits for its label.
      dispatch(getTodoCount())
      return
    }
    // Only a failure that refusalOf recognises gets an error event. The guest is the buyer here,
    // so guestId is sent as buyerId.
    const error = refusalOf(outcome)
    if (error) dispatch(offer_err.trackThunk({ type: 'chat', params: { itemId, message, buyerId: guestId, error } }))
    // Throwing makes this thunk end as rejected; a plain return would report the failed accept as
    // fulfilled.
    throw outcome
  },
)
