import { createComment } from '../comments/comments.ts'
import type { Database } from '../frame/database.ts'
import { createDice } from '../frame/dice.ts'
import { HOUR, now } from '../frame/time.ts'
import { countHashtags } from '../items/hashtags.ts'
import { newestItemNumber } from '../items/items.ts'
import { ANA, BEN, CORA, CROWD_IDS } from '../users/sampleUsers.ts'
import { followHashtag } from './hashtagFollows.ts'
import { threadOfHashtag } from './hashtags.ts'

const REMARKS = [
  'I check this page every morning with my coffee.',
  'Found something here last week that I’d been after for years.',
  'Sellers, please add a photo of the label. It helps a lot.',
  'Is there a good time of year to buy?',
  'January, when everybody clears out.',
  'I’m listing a few things this weekend.',
  'If you like these, have a look at #vintage too.',
  'Ask for a bundle. Most sellers here are happy to.',
  'So many good finds lately!',
  'Any tips for a beginner?',
  'Read the description twice and ask if you’re unsure.',
  'My wallet wishes I had never found this page.',
]

/** How many listings ago Ana last looked. */
const UNSEEN_BY_ANA = 40

export function seedHashtags(db: Database) {
  const dice = createDice(7)
  const counts = countHashtags(db)
  for (const [name, itemCount] of counts) {
    for (const userId of dice.shuffle(CROWD_IDS).slice(0, Math.ceil(itemCount / 3))) followHashtag(db, userId, name)
  }

  const names = [...counts.keys()]
  // More than fit on a page.
  for (const name of names.slice(0, 12).toReversed()) followHashtag(db, ANA, name, newestItemNumber(db) - UNSEEN_BY_ANA)
  for (const userId of [BEN, CORA]) for (const name of dice.shuffle(names).slice(0, 2)) followHashtag(db, userId, name)

  for (const [name, itemCount] of counts) {
    const texts = REMARKS.slice(0, Math.floor(itemCount / 3))
    for (const [index, text] of texts.entries()) {
      const created = now() - (texts.length - index) * 7 * HOUR
      createComment(db, { threadId: threadOfHashtag(name), authorId: dice.pick(CROWD_IDS), text, created })
    }
  }
}
