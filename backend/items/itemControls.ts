import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { control } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { CATEGORIES, categoryPath } from '../master/categories.ts'
import { photo } from '../pictures/addresses.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { getUserByEmail } from '../users/users.ts'
import { normalizeHashtag } from './hashtags.ts'
import { changeItem, createItem, getItem, type ItemRow, isSold, selectItems } from './items.ts'
import { createTextMatch, wordsOf } from './textMatch.ts'

type StatusName = keyof typeof api.Item.Status

/** Sellers and buyers are named by e-mail address. */
export type ItemSearch = { seller?: string; buyer?: string; status?: StatusName; keyword?: string }
export type ItemChange = { id: string; price?: number; status?: StatusName; buyer?: string }
export type Listing = { seller: string; name: string } & Partial<
  Pick<ItemRow, 'price' | 'categoryId' | 'brandId' | 'hashtags'>
>

/** The kind that a word of the title names, else "Other". */
function guessCategory(title: string) {
  const words = wordsOf(title)
  const kinds = CATEGORIES.filter(({ id }) => categoryPath(id).length === 3)
  const kind = kinds.find(({ name }) => words.includes(wordsOf(name).at(-1) ?? ''))
  return kind ?? CATEGORIES.find(({ name }) => name === 'Other')
}

export const itemControls = [
  control('POST /dev/items/find', ({ db }, { seller, buyer, status, keyword = '' }: ItemSearch) => {
    const [sellerId, buyerId] = [seller, buyer].map((email) => (email ? getUserByEmail(db, email).id : undefined))
    return selectItems(
      db,
      `WHERE (?1 IS NULL OR sellerId = ?1) AND (?2 IS NULL OR buyerId = ?2) AND (?3 IS NULL OR status = ?3)
       ORDER BY id DESC`,
      sellerId,
      buyerId,
      status && api.Item.Status[status],
    ).filter(createTextMatch(keyword))
  }),

  control('POST /dev/items/list', (context, { seller, name, price = 2500, categoryId, brandId, hashtags }: Listing) => {
    const { db } = context
    const sellerId = getUserByEmail(db, seller).id
    requireGoodStanding(context, sellerId, 'selling')
    if (!name || !Number.isInteger(price) || price <= 0) throw badInput('A listing needs a title and a price.')
    const category = categoryId ? categoryPath(categoryId).at(-1) : guessCategory(name)
    if (!category) throw badInput('There is no such category.')
    const id = createItem(db, {
      sellerId,
      name,
      price,
      brandId,
      categoryId: category.id,
      hashtags: hashtags?.map(normalizeHashtag),
      photos: [photo({ emoji: category.emoji, look: name.length % 100 })],
      zipCode: defaultZipCodeOf(db, sellerId) ?? '94103',
      shippingClassId: 2,
    })
    return getItem(db, id)
  }),

  control('POST /dev/items/change', ({ db }, { id, price, status, buyer }: ItemChange) => {
    const item = getItem(db, id)
    const changed = { ...item, status: status ? api.Item.Status[status] : item.status }
    const sale = isSold(changed)
      ? { sold: item.sold ?? now(), buyerId: buyer ? getUserByEmail(db, buyer).id : item.buyerId }
      : { sold: null, buyerId: null }
    changeItem(db, item, { price, status: changed.status, ...sale })
    return selectItems(db, 'WHERE id = ?', id)[0]
  }),
]
