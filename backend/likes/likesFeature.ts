/*
 * Lets users like and unlike items, shows sellers who liked theirs, and pages through a user's own
 * likes. The like routes write to the `likes` table and then read the item again for its count.
 * The history takes a like's id as its page id, and so depends on ids that rise with time.
 */
import { api } from '../../src/schema/api.ts'
import { PAGE_SIZE } from '../frame/paging.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { itemList } from '../items/dataSet.ts'
import { getItem, isSold } from '../items/items.ts'
import { requireNoBlock } from '../users/blocks.ts'
import { toUser } from '../users/userMessages.ts'
import { followedUserIds, getUser } from '../users/users.ts'
import { likedItems, likeIdOf } from './likes.ts'
import { seedLikes } from './sampleLikes.ts'

const { ALL, SOLD_OUT } = api.MyLikesRequest.ItemStatus

/**
 * The unique pair makes a second like a no-op that keeps the first one's id and time.
 * `AUTOINCREMENT` keeps the id of a deleted like from being used again, so a later like has a
 * higher id.
 */
export const likesFeature: Feature = {
  tables: `
    CREATE TABLE likes (
      id INTEGER PRIMARY KEY AUTOINCREMENT, itemId TEXT NOT NULL, userId INTEGER NOT NULL, created TIME NOT NULL,
      UNIQUE (itemId, userId) ON CONFLICT IGNORE
    );
    CREATE INDEX likes_by_user ON likes (userId);`,
  seed: seedLikes,

  routes: [
    route('POST /v1/item/{id}/like', api.LikeItemResponse, ({ db, params, requireUser }) => {
      const userId = requireUser()
      const item = getItem(db, params.id)
      if (item.sellerId === userId) throw badInput('You can’t like your own item.')
      requireNoBlock(db, userId, item.sellerId, 'You can’t like this person’s items.')
      db.insert('likes', { itemId: item.id, userId, created: now() })
      // `item` was read before the insert, so its count could be one too low.
      return { count: getItem(db, item.id).likeCount }
    }),

    route('DELETE /v1/item/{id}/like', api.LikeItemResponse, ({ db, params, requireUser }) => {
      db.run('DELETE FROM likes WHERE itemId = ? AND userId = ?', params.id, requireUser())
      return { count: getItem(db, params.id).likeCount }
    }),

    route('GET /v1/item/{id}/likes', api.ItemLikeDetailsResponse, (call) => {
      const { db } = call
      const item = getItem(db, call.params.id)
      if (item.sellerId !== call.requireUser()) throw notYours('Only the seller can see who liked an item.')
      const likes = db.all<{ userId: number; created: number }>(
        'SELECT userId, created FROM likes WHERE itemId = ? ORDER BY id DESC',
        item.id,
      )
      const details = likes.map(({ userId, created }) => {
        // True when the person who liked the item follows its seller, not the other way round.
        const followsYou = followedUserIds(db, userId).includes(item.sellerId)
        return new api.LikeDetail({ user: toUser(call, getUser(db, userId)), created, followsYou })
      })
      return { details }
    }),

    routeWithBody('POST /v1/likes/history', api.MyLikesRequest, api.MyLikesResponse, (call, { itemStatus, pageId }) => {
      const { db, userId } = call
      // The page id is the id of the first like on the wanted page. With two to a page and likes
      // 9, 8 and 7, the first answer names 7, and the next page takes likes up to 7. If 7 is gone
      // by then, it starts with the next lower one.
      const rest = likedItems(db, userId)
        .filter((item) => itemStatus === ALL || isSold(item) === (itemStatus === SOLD_OUT))
        .filter((item) => !pageId || likeIdOf(db, userId, item.id) <= pageId)
      const next = rest[PAGE_SIZE]
      return {
        ...itemList(call, rest.slice(0, PAGE_SIZE), 'detailedItems'),
        hasNext: next !== undefined,
        nextPageId: next ? likeIdOf(db, userId, next.id) : 0,
      }
    }),
  ],
}
