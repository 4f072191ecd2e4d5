import { api } from '@/schema/api'

type Message = api.Message | null | undefined

const attachmentOf =
  <Kind extends 'item' | 'offer' | 'sticker' | 'meetup'>(kind: Kind) =>
  (message: Message) =>
    message?.attachments.find(({ type }) => type === kind)?.[kind] ?? undefined

export const getItemAttachment = attachmentOf('item')
export const getOfferAttachment = attachmentOf('offer')
export const getStickerAttachment = attachmentOf('sticker')
export const getMeetupAttachment = attachmentOf('meetup')

/** Conversations carry user ids as numbers, the rest of the app as text. Nothing for a message of the system. */
const senderIdOf = (message: Message) => message?.sender?.user?.id.toString()

export const isMessageFrom = (message: Message, userId: string | undefined) =>
  userId !== undefined && senderIdOf(message) === userId

export const getOtherParticipantUser = ({
  conversation,
  userId,
}: {
  conversation?: api.Conversation
  userId?: string
}) => (userId === undefined ? undefined : conversation?.participants.find(({ id }) => String(id) !== userId))

/** The guest of the item chat that an item in a message leads to. */
export function getChatGuestId({ message, item, userId }: { message: Message; item: api.Item; userId?: string }) {
  const senderId = senderIdOf(message)
  return senderId === item.sellerId ? userId : senderId
}

export const isBundleThumbnailKind = (message: Message) =>
  message?.messageThumbnails?.thumbnails[0]?.kind === api.Thumbnail.Kind.KIND_BUNDLE

export const createTimeInSeconds = ({ createTime }: api.Message) => Math.floor(createTime / 1000)
