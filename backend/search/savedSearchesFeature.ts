import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, notFound } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { DAY, MINUTE, now } from '../frame/time.ts'
import { itemNumber } from '../items/items.ts'
import { ANA } from '../users/sampleUsers.ts'
import {
  hasUnseenSavedSearchItems,
  SAVED_SEARCH_TABLES,
  type SavedSearch,
  savedSearchesOf,
  saveSearch,
  toSearchCondition,
} from './savedSearches.ts'

const Sort = api.SavedSearchesSort

type Order = [sort: api.SavedSearchesSort, compare: (a: SavedSearch, b: SavedSearch) => number]

const DEFAULT_ORDER: Order = [Sort.SAVED_SEARCHES_SORT_RECENTLY_ADDED, (a, b) => b.id - a.id]
const ORDERS: Order[] = [
  DEFAULT_ORDER,
  [Sort.SAVED_SEARCHES_SORT_NEW_ITEM_COUNT, (a, b) => b.newItemCount - a.newItemCount],
  [Sort.SAVED_SEARCHES_SORT_ALPHABETICALLY, (a, b) => a.criteria.keyword.localeCompare(b.criteria.keyword, 'en')],
  [Sort.SAVED_SEARCHES_SORT_RECENTLY_USED, (a, b) => b.used - a.used],
]

function seedSavedSearches(db: Database) {
  saveSearch(db, ANA, { keyword: 'teapot' })
  saveSearch(db, ANA, { keyword: 'camera', maxPrice: 30000 })
  saveSearch(db, ANA, { categoryId: [102], status: [api.Item.Status.ON_SALE] })
  saveSearch(db, ANA, { keyword: 'guitar', conditionId: [1, 2, 3] })
  const newItemCounts = [2, 5, 0, 0]
  for (const [index, { id, matches }] of savedSearchesOf(db, ANA).entries()) {
    const lastSeen = matches[newItemCounts[index] ?? 0]
    db.update('savedSearches', id, {
      seenItemNumber: lastSeen && itemNumber(lastSeen),
      used: now() - (4 - index) * DAY,
    })
  }
}

export const savedSearchesFeature: Feature = {
  tables: SAVED_SEARCH_TABLES,
  seed: seedSavedSearches,

  routes: [
    route('GET /v1/search/conditions', api.GetSearchConditionsResponse, (call) => {
      const [appliedSort, compare] = ORDERS.find(([sort]) => sort === Number(call.query.get('sort'))) ?? DEFAULT_ORDER
      const searches = savedSearchesOf(call.db, call.userId).sort((a, b) => b.pinned - a.pinned || compare(a, b))
      return {
        conditions: searches.map((search) => toSearchCondition(call, search)),
        appliedSort,
        availableSorts: ORDERS.map(([sort]) => sort),
      }
    }),

    route('GET /v1/search/conditions/unseen', api.GetSearchConditionsUnseenResponse, ({ db, userId }) => ({
      hasUnseenItems: hasUnseenSavedSearchItems(db, userId),
      expires: now() + MINUTE,
    })),

    routeWithBody(
      'POST /v1/search/conditions',
      api.SaveSearchConditionRequest,
      api.SaveSearchConditionResponse,
      ({ db, requireUser }, { condition }) => {
        const userId = requireUser()
        if (!condition?.criteria) throw badInput('There is no search to save.')
        return { id: saveSearch(db, userId, condition.criteria) }
      },
    ),

    route('DELETE /v1/search/condition/{id}', api.Empty, ({ db, params, requireUser }) => {
      db.run('UPDATE savedSearches SET removed = ? WHERE id = ? AND userId = ?', now(), params.id, requireUser())
      return {}
    }),

    routeWithBody(
      'POST /v1/search/condition/pin',
      api.PostSearchConditionPinRequest,
      api.PostSearchConditionPinResponse,
      ({ db, requireUser }, { conditionId }) => {
        const userId = requireUser()
        // Two pins within one second still have an order.
        const pinned = Math.max(now(), db.number('SELECT max(pinned) + 1 FROM savedSearches WHERE userId = ?', userId))
        const sql = 'UPDATE savedSearches SET pinned = ? WHERE id = ? AND userId = ? AND removed IS NULL'
        if (db.run(sql, pinned, conditionId, userId) === 0) throw notFound('This search is no longer saved.')
        return { pinnedTimestamp: pinned }
      },
    ),

    routeWithBody(
      'DELETE /v1/search/condition/pins',
      api.DeleteSearchConditionPinRequest,
      api.DeleteSearchConditionPinResponse,
      ({ db, requireUser }, { conditionIds }) => {
        const userId = requireUser()
        for (const id of conditionIds)
          db.run('UPDATE savedSearches SET pinned = 0 WHERE id = ? AND userId = ?', id, userId)
        return {}
      },
    ),
  ],
}
