import { api } from '@/schema/api'
import { IncomingMeetupMessage, OutgoingMeetupMessage } from '../meetup/MeetupMessage'
import { IncomingOfferMessage, OutgoingOfferMessage } from '../offer/OfferMessage'
import type { MessageProps } from '../thread/MessageList'
import { IncomingTextMessage, OutgoingTextMessage } from './MessageFrame'
import { IncomingAdminMessage, IncomingAuthenticateRequest, IncomingSystemMessage } from './NoticeMessages'
import { IncomingStickerMessage, OutgoingStickerMessage } from './StickerMessage'

const { MessageType } = api.ChatMessage

export function ChatMessage(props: MessageProps<api.ChatMessage>) {
  const { type, self, message, attributes } = props.message
  switch (type) {
    case MessageType.TEXT:
    case MessageType.LOCAL_SHIPPING_REQUEST: {
      const TextMessage = self ? OutgoingTextMessage : IncomingTextMessage
      return <TextMessage {...props}>{message}</TextMessage>
    }
    case MessageType.IMAGE:
    case MessageType.STICKER: {
      const StickerMessage = self ? OutgoingStickerMessage : IncomingStickerMessage
      return <StickerMessage {...props} uri={message} name={attributes?.sticker?.name} />
    }
    case MessageType.OFFER:
      return self ? <OutgoingOfferMessage {...props} /> : <IncomingOfferMessage {...props} />
    case MessageType.MEETUP:
      return self ? <OutgoingMeetupMessage {...props} /> : <IncomingMeetupMessage {...props} />
    case MessageType.AUTHENTICATION:
      return <IncomingAuthenticateRequest {...props} />
    case MessageType.SYSTEM:
      return <IncomingSystemMessage {...props} />
    case MessageType.ADMIN:
      return <IncomingAdminMessage {...props} />
    default:
      return null
  }
}
