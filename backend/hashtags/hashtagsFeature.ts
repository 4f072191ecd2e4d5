import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { createDice } from '../frame/dice.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { countHashtags, normalizeHashtag } from '../items/hashtags.ts'
import { CROWD_IDS } from '../users/sampleUsers.ts'
import { hashtagsFor } from './hashtags.ts'

const RELATED_TO_SEARCH = 8
const RELATED_TO_HASHTAG = 4

function seedFollowers(db: Database) {
  const dice = createDice(7)
  for (const [name, itemCount] of countHashtags(db)) {
    for (const userId of dice.shuffle(CROWD_IDS).slice(0, Math.ceil(itemCount / 3))) {
      db.insert('hashtagFollows', { userId, name, created: now() })
    }
  }
}

export const hashtagsFeature: Feature = {
  tables: `
    CREATE TABLE hashtagFollows (
      userId INTEGER NOT NULL, name TEXT NOT NULL, created TIME NOT NULL, UNIQUE (name, userId) ON CONFLICT IGNORE
    );`,
  seed: seedFollowers,

  routes: [
    route('GET /v1/hashtag/{hashtag}/summary', api.GetHashtagSummaryResponse, ({ db, userId, params }) => {
      const name = normalizeHashtag(params.hashtag)
      const followerIds = db.column<number>('SELECT userId FROM hashtagFollows WHERE name = ?', name)
      return {
        hashtagTitle: name,
        isHashtagFollower: followerIds.some((id) => id === userId),
        hashtagFollowersCount: followerIds.length,
        relatedHashtags: hashtagsFor(db, `#${name}`)
          .filter((other) => other.name !== name)
          .slice(0, RELATED_TO_HASHTAG),
      }
    }),

    route('POST /v1/hashtag/{hashtag}/follow', api.Empty, ({ db, params, requireUser }) => {
      db.insert('hashtagFollows', { userId: requireUser(), name: normalizeHashtag(params.hashtag), created: now() })
      return {}
    }),

    route('POST /v1/hashtag/{hashtag}/unfollow', api.Empty, ({ db, params, requireUser }) => {
      db.run(
        'DELETE FROM hashtagFollows WHERE userId = ? AND name = ?',
        requireUser(),
        normalizeHashtag(params.hashtag),
      )
      return {}
    }),

    routeWithBody(
      'POST /v1/hashtag/get_related',
      api.GetRelatedHashtagsRequest,
      api.GetRelatedHashtagsResponse,
      ({ db }, { searchQuery }) => ({ relatedHashtags: hashtagsFor(db, searchQuery).slice(0, RELATED_TO_SEARCH) }),
    ),
  ],
}
