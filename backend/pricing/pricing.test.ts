/*
 * Sells three tents for half of their asking price through a running backend, then checks that the
 * price advice, the seller's home tab and the onboarding templates all reflect the paid amount.
 */
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { CATEGORIES } from '../master/categories.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

test('price advice, and what things sell for, follow what was paid, not what was asked', async () => {
  const categoryId = CATEGORIES.find(({ name }) => name === 'Tents')?.id
  // Three sales are the fewest that the advice accepts without adding open listings.
  for (const name of ['Tent A', 'Tent B', 'Tent C']) {
    const { id } = await backend.control.listItem({ seller: 'ben@example.com', name, price: 20_000, categoryId })
    await backend.control.setOfferRules({
      itemId: id,
      rules: { minPrice: 10_000, autoAccept: true, autoCounter: false },
    })
    // The offer meets `minPrice` exactly, so `autoAccept` closes the deal at 10,000 although
    // 20,000 was asked.
    await backend.control.makeOffer({ buyer: 'ana@example.com', itemIds: [id], price: 10_000 })
  }
  const criteria = new api.PriceSuggestionCriteria({ categoryId, conditionId: 3 })
  const body = new api.PriceSuggestionRequest({ criteria })
  const { suggestion } = await backend.call('POST /v1/suggest/price', api.PriceSuggestionResponse, { body })
  expect(suggestion?.predictedValue).toBe(10_000)

  const { token } = await backend.control.signIn('ben@example.com')
  const { contents } = await backend.call(`GET /v1/home?tab=${api.HomeTab.SELL}`, api.HomeResponse, { token })
  const { templates } = await backend.call('GET /v1/new_lister_onboard', api.GetNewListerOnboardResponse, { token })
  const tents = { displayName: 'Tents', price: 10_000 }
  expect(contents?.popularItemAveragePriceContent?.items).toContainEqual(expect.objectContaining(tents))
  // The limit lies halfway between paid and asked, so an average built from asking prices would
  // fail here.
  expect(templates.find(({ name }) => name === 'Tents')?.priceRange?.averagePrice).toBeLessThan(15_000)
})
