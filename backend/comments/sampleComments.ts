import type { Database } from '../frame/database.ts'
import { createDice } from '../frame/dice.ts'
import { now } from '../frame/time.ts'
import { isPublic, selectItems } from '../items/items.ts'
import { BEN, CROWD_IDS } from '../users/sampleUsers.ts'
import { createComment } from './comments.ts'

/** A question or a remark, and the seller's answer if there is one. */
const EXCHANGES = [
  ['Is this still available?', 'It is. I can ship it tomorrow.'],
  ['Any marks that the photos don’t show?', 'None. What you see is what you get.'],
  ['How long have you had it?', 'About two years, and I looked after it.'],
  ['Does it come with the original box?', 'No, but I’ll pack it well.'],
  ['Is the color true to the photos?', 'Yes, I took them in daylight.'],
  ['Would you take a little less?', 'Send me an offer and I’ll have a look.'],
  ['Is it from a smoke-free home?', 'Yes, and no pets either.'],
  ['Could it arrive by the weekend?', 'Most likely, if you order today.'],
  ['I have the same one and love it.'],
  ['What a find! #vintage'],
  ['I bought from this seller before. Quick and friendly.'],
  ['I’ve been looking for one of these for ages.'],
]

export function seedComments(db: Database) {
  const dice = createDice(9)
  const items = selectItems(db, '').filter(isPublic)
  // These have more comments than fit on a page.
  const muchDiscussed = items.filter(({ sellerId }) => sellerId === BEN).slice(0, 3)

  for (const item of items) {
    const few = dice.chance(0.6) ? dice.between(1, 3) : 0
    const exchanges = dice.shuffle(EXCHANGES).slice(0, muchDiscussed.includes(item) ? EXCHANGES.length : few)
    const visitors = CROWD_IDS.filter((id) => id !== item.sellerId)
    const comments = exchanges.flatMap((texts) =>
      texts.map((text, turn) => ({ text, authorId: turn === 0 ? dice.pick(visitors) : item.sellerId })),
    )
    const pause = ((item.sold ?? now()) - item.created) / (comments.length + 1)
    for (const [index, comment] of comments.entries()) {
      createComment(db, { ...comment, threadId: item.id, created: Math.floor(item.created + (index + 1) * pause) })
    }
  }
}
