/*
 * Answers the app's questions about what to charge and hooks the weekly smart price run into the
 * backend. A price suggestion collects comparable items, converts what each one fetched to the
 * condition asked about, and puts a band around the median. The floor suggestion needs no database
 * and works from the price alone. Amounts are in cents, and suggested ones come out in whole
 * dollars.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { guessCategory } from '../items/guessCategory.ts'
import { type ItemRow, isSold, publicItems } from '../items/items.ts'
import { categoryPath } from '../master/categories.ts'
import { paidPriceOf } from '../orders/orders.ts'
import { DROP_RATIO, lowerSmartPrices } from './smartPricing.ts'

const LOWEST_FLOOR = 500
const FLOOR_PERCENT = 85
const ENOUGH_ITEMS = 3
const BAND_PERCENT = 15

/** What each condition fetches, from new to poor, in percent of a good one. */
const WORTH_BY_CONDITION = [100, 130, 115, 100, 80, 55]

/**
 * A condition outside the table counts as a good one, so the division in `suggestPrice` never
 * meets a missing value.
 */
const worthOf = (conditionId: number) => WORTH_BY_CONDITION[conditionId] ?? 100
const toDollars = (cents: number) => Math.round(cents / 100) * 100

/** Sales of the category; where there are few, its open listings too; then the same one level up. */
function comparableItems(db: Database, categoryId: number, exceptId: string): ItemRow[] {
  // Goes from the narrowest category upwards and stops at the first level with enough items, so
  // close matches win over many.
  for (const { id } of [...categoryPath(categoryId)].reverse()) {
    const items = [...publicItems(db).values()].filter(
      (item) =>
        item.id !== exceptId &&
        item.bundledItemIds.length === 0 &&
        categoryPath(item.categoryId).some((step) => step.id === id),
    )
    // With two sales and four open listings, the sales alone are too few, so all six are used.
    const enough = [items.filter(isSold), items].find(({ length }) => length >= ENOUGH_ITEMS)
    if (enough) return enough
  }
  return []
}

function suggestPrice(db: Database, { name, categoryId, conditionId, itemId }: api.PriceSuggestionCriteria) {
  // A missing category is guessed from the name. Each price is then rescaled: 6,000 paid at
  // condition 4 (80) means 7,500 for condition 3 (100).
  const prices = comparableItems(db, categoryId || (guessCategory(name)?.id ?? 0), itemId)
    .map((item) => (paidPriceOf(db, item) * worthOf(conditionId)) / worthOf(item.conditionId))
    .sort((a, b) => a - b)
  // An even count takes the upper of the two middle prices. No comparable items means no
  // suggestion.
  const median = prices[Math.floor(prices.length / 2)]
  if (median === undefined) return undefined
  const predictedValue = toDollars(median)
  // A median of 4,000 reaches 600 to each side. For cheap things the band is still a dollar wide
  // each way, as 15% of 300 would round to nothing.
  const reach = Math.max(100, toDollars((median * BAND_PERCENT) / 100))
  return new api.PriceSuggestion({
    predictedValue,
    predictedValueMin: predictedValue - reach,
    predictedValueMax: predictedValue + reach,
  })
}

export const pricingFeature: Feature = {
  due: lowerSmartPrices,
  routes: [
    routeWithBody(
      'POST /v1/suggest/price',
      api.PriceSuggestionRequest,
      api.PriceSuggestionResponse,
      (call, request) => ({
        suggestion: request.criteria && suggestPrice(call.db, request.criteria),
      }),
    ),

    routeWithBody(
      'POST /v1/suggest/smartPricing',
      api.SmartPricingSuggestionRequest,
      api.SmartPricingSuggestionResponse,
      (_, { criteria }) => {
        // Rounds down to whole dollars: 85% of 4,450 is 3,782.5, which gives 3,700. A missing
        // price ends up at `LOWEST_FLOOR`.
        const floor = Math.floor(((criteria?.sellItem?.price ?? 0) * FLOOR_PERCENT) / 10_000) * 100
        return { suggestion: new api.SmartPricingSuggestion({ recommendedFloorPrice: Math.max(floor, LOWEST_FLOOR) }) }
      },
    ),

    route('GET /v1/auto_price_drop/config', api.GetAutoPriceDropConfigResponse, () => ({
      dropRatio: DROP_RATIO,
      lowerExcludedItemPriceBound: LOWEST_FLOOR,
    })),
  ],
}
