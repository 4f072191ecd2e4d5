import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { createDice } from '../frame/dice.ts'
import { type Feature, route } from '../frame/routing.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'
import { itemList } from './dataSet.ts'
import { itemControls } from './itemControls.ts'
import { findItem, getItem, ITEM_TABLES, isPublic, selectItems } from './items.ts'
import { seedItems } from './sampleItems.ts'
import { recordView, VIEW_TABLES } from './views.ts'

function seedViews(db: Database) {
  const dice = createDice(3)
  const items = selectItems(db, '').filter(isPublic)
  for (const userId of [ANA, BEN, CORA]) {
    for (const item of dice.shuffle(items).slice(0, userId === ANA ? 28 : 8)) recordView(db, userId, item)
  }
}

export const itemsFeature: Feature = {
  tables: ITEM_TABLES + VIEW_TABLES,
  controls: itemControls,

  seed(db) {
    seedItems(db)
    seedViews(db)
  },

  routes: [
    route('GET /v1/item/{id}', api.ItemsResponse, (call) =>
      itemList(call, [getItem(call.db, call.params.id)], 'detailedItems'),
    ),

    route('GET /v1/items', api.ItemsResponse, (call) => {
      const ids = new Set(call.query.get('ids')?.split(','))
      const items = [...ids].flatMap((id) => findItem(call.db, id) ?? [])
      return itemList(call, items, 'detailedItems')
    }),
  ],
}
