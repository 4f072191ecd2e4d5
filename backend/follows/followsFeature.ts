import { api } from '../../src/schema/api.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import { control, type Feature, route } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { wantsSellerUpdates } from '../notifications/notificationSettings.ts'
import { block, hasBlocked, requireNoBlock, unblock } from '../users/blocks.ts'
import { createUser, followedUserIds, getUser, getUserByEmail } from '../users/users.ts'
import { followListRoutes } from './followLists.ts'

export const followsFeature: Feature = {
  controls: [
    control('POST /dev/users/add-followers', ({ db }, { email, count }: { email: string; count: number }) => {
      const userId = getUserByEmail(db, email).id
      const first = db.number('SELECT max(id) FROM users') + 1
      for (let fan = first; fan < first + Math.min(count, 10_000); fan++) {
        const followerId = createUser(db, { name: `Fan ${fan}`, email: `fan${fan}@example.com` })
        db.insert('follows', { followerId, userId, created: now() })
      }
    }),
  ],

  routes: [
    route('POST /v1/users/{userId}/follow', api.PostUserFollowResponse, ({ db, params, requireUser }) => {
      const followerId = requireUser()
      const { id, name, isDeleted } = getUser(db, params.userId)
      if (id === followerId) throw badInput('You can’t follow yourself.')
      if (isDeleted) throw notYours('You can’t follow this person.')
      requireNoBlock(db, followerId, id, 'You can’t follow this person.')
      if (followedUserIds(db, followerId).includes(id)) return {}
      db.insert('follows', { followerId, userId: id, created: now() })
      const invitation = new api.EncourageNotificationConfigModalContents({
        show: !wantsSellerUpdates(db, followerId, id),
        title: `You’re following ${name}`,
        message: 'Want to hear when they list something new?',
        subMessage: 'You can change this with the bell on their profile.',
      })
      return { encourageNotificationConfigModal: invitation }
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

    ...followListRoutes,
  ],
}
