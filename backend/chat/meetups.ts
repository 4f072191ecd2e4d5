import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile } from '../frame/refusal.ts'
import { plain } from '../frame/texts.ts'
import { DAY, now } from '../frame/time.ts'
import { setItemStatus } from '../items/itemStatus.ts'
import { endOpenOffers } from '../offers/offers.ts'
import { art } from '../pictures/addresses.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { canMeetFrom, findPlace } from '../places/zipCodes.ts'
import type { MessageRow, NewMessage } from './chats.ts'
import { type ItemThread, isSoldElsewhere, isTradable, lastMessageOf } from './threads.ts'

export const MEETUP_TABLES = `
  CREATE TABLE meetup_surveys (
    chatId INTEGER NOT NULL, userId INTEGER NOT NULL, status INTEGER NOT NULL, PRIMARY KEY (chatId, userId)
  );`

type MeetupType = api.MeetupChatAttachment.MessageType

const { PENDING, ACCEPTED, DECLINED } = api.MeetupChatAttachment.MessageType
const { Button } = api.DesignSystem
const PICTURE = art('nearby')

const latestMeetupOf = ({ db, chat }: ItemThread) => lastMessageOf(db, chat?.id, 'meetup')

const DAYS_TO_ANSWER = 3

const hasLapsed = ({ details, created }: MessageRow) =>
  details.type === PENDING && created <= now() - DAYS_TO_ANSWER * DAY

/** Nothing for a repeat: a request that is still open, or a second answer. */
export function meetupMessage(thread: ItemThread, type: MeetupType | undefined): NewMessage | undefined {
  const { db, me, other, item, chat } = thread
  const latest = latestMeetupOf(thread)
  // A request is the chat's last word on meeting until it is answered or lapses.
  const isOpen = latest?.details.type === PENDING && !hasLapsed(latest)
  const isMine = latest?.senderId === me.id

  if (type === PENDING) {
    if (isOpen && isMine) return undefined
    if (isOpen) throw changedMeanwhile(`${other.name} has already asked to meet. You can answer in the chat.`)
    if (!findPlace(item.zipCode)?.isServed) throw badInput('Meetups aren’t offered in this area yet.')
  } else if (type === ACCEPTED || type === DECLINED) {
    if (latest && !isOpen && isMine) return undefined
    if (!isOpen || isMine) throw changedMeanwhile('There is no request to answer.')
  } else throw badInput('A meetup is asked for, accepted, or declined.')

  if (!isTradable(thread)) throw changedMeanwhile('This item isn’t for sale anymore.')
  db.run('DELETE FROM meetup_surveys WHERE chatId = ?', chat?.id)
  return { senderId: me.id, kind: 'meetup', details: { type } }
}

export function answerSurvey(thread: ItemThread, status: api.MeetupSurveyStatus) {
  const { db, me, item, guestId, chat } = thread
  if (!status || !api.MeetupSurveyStatus[status]) throw badInput('Please choose an answer.')
  if (!chat) throw badInput('You haven’t arranged a meetup for this item.')
  // Only the seller can say that the item is gone.
  const isSold = status === api.MeetupSurveyStatus.SURVEY_STATUS_TRANSACTION_COMPLETE && me.id === item.sellerId
  if (isSold && isSoldElsewhere(thread)) {
    throw changedMeanwhile('Somebody else has bought this item here. Please send it to them, or cancel their order.')
  }
  if (isSold && item.status === api.Item.Status.ON_SALE) {
    endOpenOffers(db, item.id, guestId)
    setItemStatus(db, item, api.Item.Status.STOP)
  }
  db.run('INSERT OR REPLACE INTO meetup_surveys VALUES (?, ?, ?)', chat.id, me.id, status)
}

/** A further request follows only one that has lapsed. */
function isAnswered(db: Database, { chatId, id }: MessageRow) {
  const next = db.number(
    "SELECT details ->> 'type' FROM chat_messages WHERE chatId = ? AND kind = 'meetup' AND id > ? ORDER BY id LIMIT 1",
    chatId,
    id,
  )
  return next === ACCEPTED || next === DECLINED
}

type Action = keyof typeof api.MeetupChatAttachment.ButtonAction.Action
type CardButton = [title: string, style: keyof typeof Button.Style, action: Action]

function cardOf(thread: ItemThread, message: MessageRow): [string, string, CardButton[]] {
  const { db, me, other, item, guestId } = thread
  const type = message.details.type as MeetupType
  const isMine = message.senderId === me.id
  const wasAnswered = type === PENDING && isAnswered(db, message)
  if (hasLapsed(message) && !wasAnswered) {
    const title = isMine ? 'You asked to meet up' : `${other.name} wanted to meet up`
    return [title, `Nobody answered within ${DAYS_TO_ANSWER} days, so this request has ended.`, []]
  }
  if (type === PENDING) {
    const inPerson = 'The item would be handed over in person, with no delivery to pay.'
    if (isMine) {
      const time = `${other.name} has ${DAYS_TO_ANSWER} days to answer here in the chat.`
      return ['You asked to meet up', wasAnswered ? inPerson : time, []]
    }
    return [
      `${other.name} wants to meet up`,
      wasAnswered ? inPerson : `${inPerson} You have ${DAYS_TO_ANSWER} days to answer.`,
      [
        ['Decline', 'Style_OUTLINED_PRIMARY', 'Action_DECLINE'],
        ['Accept', 'Style_FILLED_PRIMARY', 'Action_ACCEPT'],
      ],
    ]
  }

  const who = isMine ? 'You' : other.name
  const order: CardButton[] =
    item.buyerId === guestId ? [['Check order status', 'Style_TEXT', 'Action_OPEN_ORDER_STATUS']] : []
  const toPay = order.length > 0 ? '' : ' Look at the item, then pay in person.'
  if (type === ACCEPTED)
    return [`${who} accepted the meetup`, `Agree on a time and a public place here in the chat.${toPay}`, order]
  const purchase: CardButton[] = [
    ['Buy now', 'Style_TEXT', 'Action_BUY_NOW'],
    ['Make offer', 'Style_TEXT', 'Action_MAKE_OFFER'],
  ]
  if (me.id !== guestId || !isTradable(thread))
    return [`${who} declined the meetup`, 'There won’t be a handoff in person.', order]
  return [`${who} declined the meetup`, 'You can still have the item delivered.', purchase]
}

export function toMeetupAttachment(thread: ItemThread, message: MessageRow) {
  const { ButtonAction } = api.MeetupChatAttachment
  const type = message.details.type as MeetupType
  const [title, description, buttons] = cardOf(thread, message)
  return new api.MeetupChatAttachment({
    ...{ type, title, description, imageUrl: thread.url(PICTURE), previewLabelName: 'Meetup' },
    buttons: buttons.map(
      ([title, style]) => new Button({ title, style: Button.Style[style], size: Button.Size.Size_SMALL }),
    ),
    buttonActions: buttons.map(([, , action]) => new ButtonAction({ action: ButtonAction.Action[action] })),
    isDisabled:
      type === PENDING && (latestMeetupOf(thread)?.id !== message.id || hasLapsed(message) || !isTradable(thread)),
    helpText: type === DECLINED ? undefined : plain('How to meet safely'),
    helpUrl: thread.url('/help/topics/shipping/guides/meetups'),
  })
}

/** Invites neighbours to meet, and asks how it went once they have agreed to. */
export function meetupBannerOf(thread: ItemThread) {
  const { db, me, item, guestId, chat, url } = thread
  const { ButtonAction } = api.ChatMeetupBanner
  const banner = (
    title: string,
    tooltipBody: string,
    button: string,
    action: api.ChatMeetupBanner.ButtonAction.Action,
  ) =>
    new api.ChatMeetupBanner({
      ...{ title: plain(title), tooltipBody, imageUrl: url(PICTURE) },
      buttons: [new Button({ title: button, style: Button.Style.Style_TEXT, size: Button.Size.Size_SMALL })],
      buttonActions: [new ButtonAction({ action })],
    })

  const latest = latestMeetupOf(thread)
  if (latest?.details.type === ACCEPTED) {
    if (isSoldElsewhere(thread)) return undefined
    const answer = db.number('SELECT max(status) FROM meetup_surveys WHERE chatId = ? AND userId = ?', chat?.id, me.id)
    if (answer && answer !== api.MeetupSurveyStatus.SURVEY_STATUS_PLAN_TO_MEET) return undefined
    return banner('How did your meetup go?', '', 'Tell us', ButtonAction.Action.Action_OPEN_MEETUP_SURVEY)
  }
  const isBargaining = !!lastMessageOf(db, chat?.id, 'offer')
  const isSettled = (latest && !hasLapsed(latest)) || isBargaining || !isTradable(thread)
  if (isSettled || !canMeetFrom(defaultZipCodeOf(db, guestId), item.zipCode)) return undefined
  const hint = 'Hand over the item in person, and nobody pays for delivery.'
  return banner('You live close by', hint, 'Ask to meet up', ButtonAction.Action.Action_ASK_TO_PICKUP)
}
