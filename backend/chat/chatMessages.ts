import { api, type Fields } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { PAGE_SIZE } from '../frame/paging.ts'
import type { Viewer } from '../frame/routing.ts'
import { priceFor } from '../items/itemMessages.ts'
import { type ItemRow, selectItems } from '../items/items.ts'
import { localDeliveryOf, shippingOf, sumOf, toSalesFees } from '../money/money.ts'
import { findOffer, isOpen, OFFER_LIFETIME, type OfferStep } from '../offers/offers.ts'
import { toUserProfile } from '../users/userMessages.ts'
import { getUser } from '../users/users.ts'
import { type MessageRow, markRead } from './chats.ts'
import { toMeetupAttachment } from './meetups.ts'
import { findSticker, toSticker } from './stickers.ts'
import {
  type InboxEntry,
  type ItemThread,
  isClosed,
  itemThreadOf,
  lastMessageOf,
  statusMessageOf,
  textFor,
} from './threads.ts'

const { MessageType } = api.ChatMessage
const { OFFER_PENDING, OFFER_TO_LIKER_PENDING, OFFER_ACCEPTED } = api.Offer.Status

export function offerStepOf({ details, created }: MessageRow) {
  const step = details as OfferStep
  const runs = step.status === OFFER_PENDING || step.status === OFFER_TO_LIKER_PENDING
  return { ...step, expire: runs ? created + OFFER_LIFETIME : created }
}

/** The app knows the first item's shipping only, so the seller's share for a bundle's parcel is sent as a fee. */
function bundleShippingOf(db: Database, itemIds: string[]) {
  const items = listingsOf(db, itemIds).filter(({ shippingClassId }) => shippingClassId !== null)
  const { fee, buyerShare } = shippingOf(items)
  return new api.SalesFee({ message: 'Shipping', calculatedFee: fee - buyerShare })
}

const listingsOf = (db: Database, ids: string[]) => ids.flatMap((id) => selectItems(db, 'WHERE id = ?', id))

function toOfferAttributes({ db, me, item }: ItemThread, message: MessageRow) {
  const { offerId: id, type, status, price, lastUpdatedBy, expire } = offerStepOf(message)
  const { local, itemIds = [] } = findOffer(db, id) ?? {}
  // The seller may have switched local delivery off since.
  const deliveryPrice = local && item.localPartnerId !== null ? localDeliveryOf(item, local.surcharge).fee : undefined
  const shippingFees = itemIds.length > 1 ? [bundleShippingOf(db, itemIds)] : []
  return new api.ChatOfferAttributes({
    ...{ id, type, status, price, lastUpdatedBy, expire },
    salesFees: me.id === item.sellerId ? [...toSalesFees(price), ...shippingFees] : [],
    localDeliveryItemInfo: local && new api.LocalDeliveryItemInfo({ partnerId: item.localPartnerId, deliveryPrice }),
  })
}

type Content = [type: api.ChatMessage.MessageType, text: string, attributes?: Fields<api.ChatMessageAttributes>]

function contentOf(thread: ItemThread, message: MessageRow): Content {
  const { text, details } = message
  switch (message.kind) {
    case 'text':
      return [MessageType.TEXT, text]
    case 'offer':
      return [MessageType.OFFER, '', { offer: toOfferAttributes(thread, message) }]
    case 'meetup': {
      const meetup = toMeetupAttachment(thread, message)
      return [MessageType.MEETUP, meetup.title, { meetup }]
    }
    case 'sticker': {
      const sticker = findSticker(details.stickerId)
      if (!sticker) return [MessageType.UNKNOWN, '']
      const { imageURL, name } = toSticker(thread, sticker)
      return [MessageType.STICKER, imageURL, { sticker: new api.ChatStickerAttributes({ name }) }]
    }
    case 'system':
      return [
        MessageType.SYSTEM,
        textFor(thread, message),
        { system: api.ChatSystemAttributes.fromObject({ target: 'ALL', ...details }) },
      ]
    case 'staff':
      return [
        MessageType.ADMIN,
        text,
        { admin: api.ChatAdminAttributes.fromObject({ data: [{ body: text, ...details }] }) },
      ]
  }
}

function toChatMessage(thread: ItemThread, message: MessageRow) {
  const { me, other, url } = thread
  const sender = [me, other].find(({ id }) => id === message.senderId)
  const [type, text, attributes] = contentOf(thread, message)
  return new api.ChatMessage({
    ...{ id: message.id, created: message.created, visible: true, self: sender === me, type, message: text },
    ...(sender && { userId: String(sender.id), name: sender.name, photoUrl: url(sender.photo) }),
    attributes: attributes && new api.ChatMessageAttributes(attributes),
  })
}

/** What the chat is about besides its item: a sold bundle's contents, or what its offer is for while that stands. */
export function bundleOf({ db, item, guestId, chat }: ItemThread) {
  const step = lastMessageOf(db, chat?.id, 'offer')
  const offer = step && findOffer(db, offerStepOf(step).offerId)
  const isBought = offer?.status === OFFER_ACCEPTED && item.buyerId === guestId
  const offered = offer && (isOpen(offer) || isBought) ? offer.itemIds : []
  return listingsOf(db, offered.length > 1 ? offered : item.bundledItemIds)
}

function toChatItem(viewer: Viewer, item: ItemRow, seller?: api.UserProfile) {
  const { id, name, status, categoryId, brandId, sizeId, conditionId, photos } = item
  const photoUrl = viewer.url(photos[0] ?? '')
  return new api.ChatMessageItem({
    id,
    name,
    price: priceFor(viewer, item),
    status,
    categoryId,
    brandId,
    sizeId,
    conditionId,
    photoUrl,
    seller,
  })
}

/** The newest messages, which count as read then, or those before a message. */
export function pageOfChat(thread: ItemThread, beforeId?: number): Fields<api.ChatMessageResponse> {
  const { db, me, item, guestId, chat } = thread
  const rows = db.all<MessageRow>(
    'SELECT * FROM chat_messages WHERE chatId = ? AND id < ? ORDER BY id DESC LIMIT ?',
    chat?.id,
    beforeId ?? Number.MAX_SAFE_INTEGER,
    PAGE_SIZE + 1,
  )
  if (chat && beforeId === undefined) markRead(db, chat.id, me.id)
  return {
    messages: rows
      .slice(0, PAGE_SIZE)
      .reverse()
      .map((row) => toChatMessage(thread, row)),
    meta: new api.ChatMessageMeta({ hasNext: rows.length > PAGE_SIZE }),
    item: toChatItem(thread, item, toUserProfile(thread, getUser(db, item.sellerId))),
    items: bundleOf(thread).map((row) => toChatItem(thread, row)),
    closed: isClosed(thread),
    guestAlive: !getUser(db, guestId).isDeleted,
    statusMessage: statusMessageOf(thread),
  }
}

export function toChatTopic(viewer: Viewer, userId: number, entry: InboxEntry) {
  const thread = itemThreadOf(viewer, userId, entry.itemId ?? '', entry.guestId)
  const { db, url, other, item } = thread
  const latest = lastMessageOf(db, entry.id)
  const bundle = bundleOf(thread)
  return new api.ChatTopic({
    ...{ id: entry.id, numUnread: entry.unread, created: entry.created, updated: entry.updated },
    person: new api.ChatPerson({ id: String(other.id), name: other.name, photoUrl: url(other.photo) }),
    item: new api.ChatTopicItem({
      ...{ id: item.id, name: item.name, status: item.status, guestId: String(entry.guestId) },
      price: priceInChat(thread, bundle),
      photoUrl: url(item.photos[0] ?? ''),
      itemType: bundle.length > 0 ? api.ItemType.ITEM_TYPE_BUNDLE : undefined,
    }),
    latestMessage: latest && toChatMessage(thread, latest),
  })
}

export const priceInChat = (thread: ItemThread, bundle = bundleOf(thread)) =>
  bundle.length > 0 ? sumOf(bundle, ({ price }) => price) : priceFor(thread, thread.item)
