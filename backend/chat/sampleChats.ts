import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { backdated, DAY, HOUR, MINUTE, now } from '../frame/time.ts'
import { selectItems } from '../items/items.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'
import { type ChatRow, directChat, itemChat, markRead, type NewMessage, postMessage } from './chats.ts'

const { PENDING, ACCEPTED, DECLINED } = api.MeetupChatAttachment.MessageType

const says = (senderId: number, text: string): NewMessage => ({ senderId, text })
const sticks = (senderId: number, stickerId: string): NewMessage => ({
  senderId,
  kind: 'sticker',
  details: { stickerId },
})
const meets = (senderId: number, type: number): NewMessage => ({ senderId, kind: 'meetup', details: { type } })

const QUESTIONS: [question: string, answer: string][] = [
  ['Hi! How long have you had this?', 'About two years.'],
  ['Did you buy it new?', 'Yes, in a shop downtown.'],
  ['Do you still have the receipt?', 'I’ll look for it tonight.'],
  ['Any luck?', 'Found it, in a kitchen drawer of all places.'],
  ['Are there any scratches?', 'One tiny mark on the back.'],
  ['Can you see it in the photos?', 'Only in the last one, if you zoom in.'],
  ['Ah, I see it. That’s nothing.', 'That’s what I thought.'],
  ['Has it ever been repaired?', 'Never needed it.'],
  ['Is the color true to the photos?', 'It’s a shade darker in daylight.'],
  ['Do you have the original box?', 'I do, a little worn at the corners.'],
  ['Is yours a home without pets?', 'There’s a cat, but not in that room.'],
  ['What’s the cat called?', 'Pickle.'],
  ['Great name.', 'She disagrees.'],
  ['Does anybody smoke?', 'No, nobody.'],
  ['Why are you selling it?', 'We’re moving to a smaller place.'],
  ['When is the move?', 'At the end of next month.'],
  ['Far away?', 'Just across town.'],
  ['Are you selling more?', 'Lots. It’s all on my profile.'],
  ['I’ll have a look.', 'I can send things together.'],
  ['Would that save on shipping?', 'Yes, you’d only pay once.'],
  ['How would you pack it?', 'In its box, inside a second one.'],
  ['With padding?', 'Plenty of paper.'],
  ['How heavy is it?', 'Lighter than it looks.'],
  ['Does it come with tracking?', 'Yes, you’ll see it in the app.'],
  ['It’s meant as a present.', 'I can leave the receipt out then.'],
  ['Please do.', 'Noted. Who is it for?'],
  ['My sister. She turns thirty.', 'When is her birthday?'],
  ['In three weeks.', 'That’s plenty of time.'],
  ['Could you wrap it?', 'I have brown paper and string.'],
  ['That sounds lovely.', 'I’ll do my best.'],
  ['Has anybody else asked?', 'One person, but they went quiet.'],
  ['I get paid on Friday.', 'No rush.'],
  ['I’ll ask my brother to chip in.', 'Good plan.'],
  ['He’s in!', 'Glad to hear it.'],
  ['Is this still available?', 'It is, and I can ship it tomorrow.'],
]

type Story = { chat: () => ChatRow | undefined; endedAgo: number; messages: NewMessage[]; isUnread?: boolean }

function tell(db: Database, { endedAgo, messages, isUnread, ...story }: Story) {
  const timeOf = (index: number) => now() - endedAgo - (messages.length - 1 - index) * 40 * MINUTE
  const chat = backdated(timeOf(0), story.chat)
  if (!chat) return
  for (const [index, message] of messages.entries()) backdated(timeOf(index), () => postMessage(db, chat.id, message))
  if (!isUnread) for (const userId of [chat.hostId, chat.guestId]) markRead(db, chat.id, userId)
}

/** The threads about offers come with the sample offers. */
export function seedChats(db: Database) {
  const listing = (sellerId: number, position: number) =>
    selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY id', sellerId, api.Item.Status.ON_SALE)[position]
  const about = (sellerId: number, position: number, guestId: number) => () => {
    const item = listing(sellerId, position)
    return item && itemChat(db, item, guestId)
  }

  const stories: Story[] = [
    {
      chat: about(BEN, 0, ANA),
      endedAgo: 2 * HOUR,
      isUnread: true,
      messages: QUESTIONS.flatMap(([question, answer]) => [says(ANA, question), says(BEN, answer)]),
    },
    {
      chat: about(ANA, 0, CORA),
      endedAgo: 3 * HOUR,
      isUnread: true,
      messages: [says(CORA, 'Could you add a photo of the back?')],
    },
    {
      chat: about(ANA, 1, BEN),
      endedAgo: 6 * HOUR,
      messages: [says(BEN, 'I work two streets away from you.'), meets(BEN, PENDING)],
    },
    {
      chat: about(CORA, 0, ANA),
      endedAgo: DAY,
      messages: [
        meets(ANA, PENDING),
        meets(CORA, ACCEPTED),
        {
          ...{
            senderId: null,
            kind: 'staff',
            text: 'Pick a busy place in daylight, and look the item over before you pay.',
          },
          details: { type: 'tips', subject: 'Meeting for the first time?', articleId: 512 },
        },
        says(CORA, 'Saturday at ten, in front of the library?'),
        sticks(ANA, '1f44d'),
      ],
    },
    {
      chat: about(CORA, 1, ANA),
      endedAgo: 5 * DAY,
      messages: [
        meets(ANA, PENDING),
        meets(CORA, DECLINED),
        { senderId: null, kind: 'system', text: 'Keep payments in the app: only those are protected.' },
        says(CORA, 'Sorry, I’m away all week.'),
      ],
    },
    {
      chat: () => directChat(db, CORA, ANA),
      endedAgo: 4 * HOUR,
      isUnread: true,
      messages: [
        says(CORA, 'Hi Ana! I love your taste.'),
        sticks(ANA, '1f64f'),
        { ...says(CORA, 'This one made me think of you.'), details: { itemId: listing(CORA, 2)?.id } },
      ],
    },
    {
      chat: () => directChat(db, ANA, BEN),
      endedAgo: 8 * DAY,
      messages: [
        says(ANA, 'Will you list more records soon?'),
        says(BEN, 'A whole crate, next week.'),
        says(ANA, 'Can’t wait!'),
      ],
    },
  ]
  for (const story of stories) tell(db, story)
}
