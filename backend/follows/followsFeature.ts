import { api } from '../../src/schema/api.ts'
import { paginate } from '../frame/paging.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { collectRecords } from '../items/dataSet.ts'
import { block, hasBlocked, unblock } from '../users/blocks.ts'
import { getUser } from '../users/users.ts'

type Follow = { userId: number; created: number }

export const followsFeature: Feature = {
  routes: [
    route('POST /v1/users/{userId}/follow', api.PostUserFollowResponse, ({ db, params, requireUser }) => {
      const followerId = requireUser()
      const { id } = getUser(db, params.userId)
      if (id === followerId) throw badInput('You can’t follow yourself.')
      db.run('INSERT OR IGNORE INTO follows (followerId, userId, created) VALUES (?, ?, ?)', followerId, id, now())
      return {}
    }),

    route('DELETE /v1/users/{userId}/follow', api.Empty, ({ db, params, requireUser }) => {
      db.run('DELETE FROM follows WHERE followerId = ? AND userId = ?', requireUser(), params.userId)
      return {}
    }),

    route('GET /v1/users/{userId}/block', api.IsBlockUserResponse, ({ db, params, userId }) => ({
      isBlocking: hasBlocked(db, userId, getUser(db, params.userId).id),
    })),

    route('POST /v1/users/{userId}/block', api.BlockResponse, ({ db, params, requireUser }) => {
      block(db, requireUser(), getUser(db, params.userId).id)
      return { isBlocked: true }
    }),

    route('DELETE /v1/users/{userId}/block', api.UnBlockResponse, ({ db, params, requireUser }) => {
      unblock(db, requireUser(), getUser(db, params.userId).id)
      return { isBlocked: false }
    }),

    routeWithBody(
      'POST /v1/users/{userId}/get_followings',
      api.GetFollowingsRequest,
      api.GetFollowingsResponse,
      (call, { pageToken, pageSize }) => {
        const { rows, next, all } = paginate(call.db, {
          list: 'followings',
          token: pageToken,
          size: pageSize > 0 ? pageSize : undefined,
          filter: call.params.userId,
          rows: (followerId) => call.db.all<Follow>('SELECT * FROM follows WHERE followerId = ?', followerId),
          keyOf: ({ created, userId }) => [-created, userId],
        })
        const records = collectRecords(call)
        return {
          followings: rows.map(
            ({ userId }) => new api.GetFollowingsResponse.FollowingEntry({ userId: records.user(userId) }),
          ),
          nextPageToken: next,
          totalFollowings: all.length,
          dataSet: records.dataSet,
        }
      },
    ),
  ],
}
