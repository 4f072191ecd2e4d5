import { createContext } from 'react'
import type { api } from '@/schema/api'

/** An item chat is the thread about one item between its seller and one buyer, the guest. */
export type ChatKey = { itemId: string; guestId: string }

export const getChatId = ({ itemId, guestId }: ChatKey) => `${itemId}~${guestId}`

/** A sheet that opens once the chat has loaded. */
export type ChatDestination = 'meetup-request' | 'meetup-survey'

export type ChatContextValue = ChatKey & {
  chatId: string
  chatSource: api.TrackRequest.ChatSource
  prefilledMessage?: string
  /** The item page that the chat was opened from. */
  itemDetailStateId?: string
}

/** What is also drawn outside a chat reads this directly, and finds nothing there. */
export const ChatContext = createContext<ChatContextValue | undefined>(undefined)
