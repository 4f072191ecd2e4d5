import { api } from '../../src/schema/api.ts'
import { paginate } from '../frame/paging.ts'
import { type Feature, routeWithBody } from '../frame/routing.ts'
import { collectRecords } from '../items/dataSet.ts'

type Follow = { userId: number; created: number }

export const followsFeature: Feature = {
  routes: [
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
