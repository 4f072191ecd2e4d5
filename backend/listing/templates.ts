import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import type { Viewer } from '../frame/routing.ts'
import { counted } from '../frame/texts.ts'
import { coverOf, largestGroups, SOLD } from '../home/taste.ts'
import { queryItems } from '../items/itemQuery.ts'
import { categoryPath } from '../master/categories.ts'
import { sumOf } from '../money/money.ts'
import { paidPriceOf } from '../orders/orders.ts'
import { createDraft, type DraftRow, toDraftItem } from './drafts.ts'

const TEMPLATES = 8

const findTemplateDraft = (db: Database, userId: number, templateId: string) =>
  db.get<DraftRow>('SELECT * FROM drafts WHERE userId = ? AND templateId = ?', userId, templateId)

/** A signed-in user gets a draft of their own, a visitor only its values. */
function draftFor(viewer: Viewer, templateId: string, sellItem: api.SellItem) {
  const { db, userId } = viewer
  if (userId === undefined) return new api.DraftItem({ sellItem, type: api.DraftItem.Type.TEMPLATE })
  if (!findTemplateDraft(db, userId, templateId)) createDraft(db, userId, sellItem, { templateId, isSaved: false })
  const draft = findTemplateDraft(db, userId, templateId)
  return draft && toDraftItem(viewer, draft)
}

/** The kinds that sell most often, each with the start of a listing. */
export function templatesFor(viewer: Viewer) {
  const kinds = largestGroups(queryItems(viewer.db, { status: SOLD }), ({ categoryId }) => categoryId, TEMPLATES)
  return kinds.map(([categoryId, sold]) => {
    const templateId = String(categoryId)
    const name = categoryPath(categoryId).at(-1)?.name
    const averagePrice = Math.round(sumOf(sold, (item) => paidPriceOf(viewer.db, item)) / sold.length / 100) * 100
    return new api.NewListerItemTemplate({
      templateId,
      name,
      photoUrl: viewer.url(coverOf(sold)),
      sellFrequencyText: `found ${counted(sold.length, 'new home')} in recent weeks`,
      actionText: 'List yours',
      priceRange: new api.NewListerItemTemplate.PriceRange({ averagePrice }),
      draftItem: draftFor(viewer, templateId, new api.SellItem({ name, categoryId, price: averagePrice })),
    })
  })
}

/** Picked templates join the user's drafts. Answers whether the template is known. */
export function keepTemplate(db: Database, userId: number, templateId: string) {
  const draft = findTemplateDraft(db, userId, templateId)
  if (draft) db.update('drafts', draft.id, { isSaved: true })
  return !!draft
}
