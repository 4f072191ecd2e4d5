import type { ChatContextValue, ChatDestination, ChatKey } from '@/core/item/ChatContext'
import type { api } from '@/schema/api'

export type ChatParams = Omit<ChatContextValue, 'chatId'> & { onOpenNavigationDestination?: ChatDestination }

export type ConversationParams = { chatSource: api.TrackRequest.ChatSource } & (
  | { type: 'existing'; conversation: api.Conversation }
  | { type: 'new'; otherParticipantUserId: string }
)

type MeetupRequestParams = ChatKey & { itemDetailStateId?: string; source: 'item-detail' | 'chat'; isSeller: boolean }

declare module '@/core/navigation/routes' {
  interface Routes {
    Chat: ChatParams
    Conversation: ConversationParams
    ChatMeetupRequestBottomSheet: MeetupRequestParams
    ChatMeetupCompletionSurveyBottomSheet: { itemId: string; buyerId: string; isSeller: boolean }
    ChatMeetupCompletionSurveyBottomSheetRoot: undefined
    ChatMeetupCompletionSurveyBottomSheetMet: undefined
    ChatMeetupCompletionSurveyBottomSheetPending: undefined
  }
}
