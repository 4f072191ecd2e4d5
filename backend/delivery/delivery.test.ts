/*
 * Checks the delivery section of the listing form and the search for shipping classes through the
 * backend's routes. The small helpers each build the fields of one step, and `walk` sends the
 * steps in turn, carrying state and classes from one answer into the next request. It returns the
 * few values of the last answer that the tests look at. Expectations use `toMatchObject`, so a
 * case names only the values it is about.
 */
import { expect, test } from 'vitest'
import { api, type Fields } from '../../src/schema/api.ts'
import { CATEGORIES } from '../master/categories.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const Operation = api.ListingUserOperationType
const Method = api.ListingDeliveryMethodType
const { BUYER, SELLER } = api.ShippingPayer.Id
const STATE = 'POST /v1/shipping/listing/state'

type Step = Fields<api.PostShippingListingStateRequest>

/**
 * Gives `undefined` for a name that no category has, and the seeds then carry no category.
 */
const categoryId = (name: string) => CATEGORIES.find((category) => category.name === name)?.id
const describe = (itemName: string, category = ''): Step => ({
  operation: Operation.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED,
  suggestionSeeds: new api.ShippingSuggestionSeeds({ itemName, categoryId: categoryId(category) }),
})
const method = (name: 'STANDARD' | 'LOCAL' | 'STANDARD_AND_LOCAL' | 'TEVI'): Step => ({
  operation: Operation.LISTING_USER_OPERATION_SELECT_DELIVERY_METHOD,
  selectedDeliveryMethod: Method[`LISTING_DELIVERY_METHOD_TYPE_${name}`],
})
const payer = (id: number): Step => ({
  operation: Operation.LISTING_USER_OPERATION_SELECT_SHIPPING_PAYER,
  shippingPayer: new api.ShippingPayer({ id }),
})
/**
 * Choosing a class has no operation of its own here: the class rides along with a payer step. The
 * backend takes in the class first and applies the payer after it.
 */
const label = (id: number, payerId: number = BUYER): Step => ({ ...payer(payerId), selectedShippingClassIds: [id] })

/** Sends each step with the answer to the one before, as the form does. */
async function walk(email: string | undefined, steps: Step[]) {
  const token = email ? (await backend.control.signIn(email)).token : undefined
  // The first step thus sends an empty state, which makes the backend start from what is stored or
  // from its defaults. Later steps send back the state they were given.
  let answer = new api.PostShippingListingStateResponse()
  for (const step of steps) {
    // The step is spread last, so its own class ids replace those carried over from the answer
    // before.
    const body = new api.PostShippingListingStateRequest({
      currentState: answer.state ?? new api.ListingDeliveryFieldsState(),
      selectedShippingClassIds: answer.sellInfo?.shippingClassIds,
      selectedDeliveryPartnerIds: answer.sellInfo?.localDeliveryPartnerIds,
      ...step,
    })
    answer = await backend.call(STATE, api.PostShippingListingStateResponse, { token, body })
    // Checked after each step, not just the last: whatever the seller does, exactly one delivery
    // method has to be selected.
    expect(answer.state?.deliveryMethods?.deliveryMethodOptions.filter(({ isSelected }) => isSelected)).toHaveLength(1)
  }
  const { shippingClassIds, localDeliveryPartnerIds, shippingPayerId, shippingZipCode } = answer.sellInfo ?? {}
  const cost = answer.state?.shippingCostForSeller
  return {
    classes: shippingClassIds,
    partners: localDeliveryPartnerIds,
    payer: shippingPayerId,
    zip: shippingZipCode,
    cost,
  }
}

// Costs are in cents. Two cases show the rules at work. `label(5)` differs from the class 2 held
// so far, so the suggestion of class 3 for a film camera no longer replaces it. After
// `method('TEVI')` no payer can be chosen, so in `label(3, SELLER)` class 3 counts and brings the
// label back, but the seller as payer is ignored and the buyer still pays.
test.each<[string, Step[], object]>([
  ['begins with a label that the buyer pays', [], { classes: [2], partners: [], payer: BUYER, cost: 0 }],
  ['suggests by the title', [describe('Film camera')], { classes: [3] }],
  ['lets the category win over the title', [describe('Camera print', 'Blouses')], { classes: [1] }],
  ['keeps a chosen class', [label(5), describe('Film camera')], { classes: [5] }],
  ['keeps Media Mail for books', [label(8), describe('Comics', 'Book sets')], { classes: [8] }],
  ['gives Media Mail up for a camera', [label(8), describe('Comics', 'Photo cameras')], { classes: [3] }],
  ['charges the seller the chosen class', [payer(SELLER), label(4, SELLER)], { payer: SELLER, cost: 1299 }],
  ['charges the dearer of two ways', [method('STANDARD_AND_LOCAL'), payer(SELLER)], { partners: [1], cost: 799 }],
  ['has no class for local delivery only', [method('LOCAL'), describe('Film camera')], { classes: [], partners: [1] }],
  [
    'has class 0 and no cost for “Ship on your own”',
    [payer(SELLER), method('TEVI')],
    { classes: [0], payer: SELLER, cost: 0 },
  ],
  [
    'returns from “Ship on your own” as it was',
    [label(5), method('TEVI'), method('STANDARD')],
    { classes: [5], payer: BUYER },
  ],
  [
    'leaves “Ship on your own” for a label at the buyer’s cost',
    [method('TEVI'), label(3, SELLER)],
    { classes: [3], payer: BUYER },
  ],
])('the delivery of a new listing %s', async (_, steps, expected) => {
  // The empty description opens the form, so that even a case without steps gets an answer, and
  // the other steps start from a held state.
  expect(await walk('ben@example.com', [describe(''), ...steps])).toMatchObject(expected)
})

test('without an address nothing is delivered locally', async () => {
  // Nobody is signed in, so there is no zip code to deliver from. Local delivery is turned off
  // again, and the label takes its place so that some way remains.
  expect(await walk(undefined, [describe(''), method('LOCAL')])).toMatchObject({ classes: [2], partners: [], zip: '' })
})

test('an edit starts from what is stored and keeps it whatever the title says; a stranger is refused', async () => {
  const items = await backend.control.findItems({ seller: 'ben@example.com', status: 'ON_SALE' })
  const shipped = items.filter(({ shippingClassId }) => shippingClassId !== null)
  // Keeps one item for each mix of shipping, partner and payer. Items without a class are filtered
  // out above, so `!item.shippingClassId` is true just for class 0, shipping on one's own.
  const kinds = new Map(
    shipped.map((item) => [`${!item.shippingClassId} ${item.localPartnerId} ${item.shippingPayerId}`, item]),
  )
  // Guards the loop below: with sample items that are all alike it would pass while checking very
  // little.
  expect(kinds.size).toBeGreaterThan(2)

  for (const { id: itemId, shippingClassId, localPartnerId, shippingPayerId, zipCode } of kinds.values()) {
    // The second title would suggest a class of its own to a new listing. Here the stored one has
    // to stay.
    const steps = [describe(''), describe('Sofa')].map((step) => ({ ...step, itemId }))
    expect(await walk('ben@example.com', steps)).toMatchObject({
      classes: [shippingClassId],
      partners: localPartnerId ? [localPartnerId] : [],
      payer: shippingPayerId,
      zip: zipCode,
    })
  }
  // Ana isn't the seller of Ben's item, so the backend refuses before it reveals how the item
  // ships.
  await expect(walk('ana@example.com', [{ itemId: shipped[0]?.id }])).rejects.toThrow('403')
})

// Weights are in ounces and sides in inches. The book is sent without sides, which the backend
// counts as 0.
test.each([
  ['a letter', 2, [9, 6, 0.2], '', ['USPS First-Class Envelope', 'USPS Ground']],
  ['a light box', 2, [9, 6, 3], '', ['USPS Ground']],
  ['a book', 20, [], 'Book sets', ['USPS Media Mail', 'USPS Priority']],
  ['a pillow, which some carriers bill by size', 20, [40, 30, 20], '', ['USPS Priority', 'USPS Priority']],
  ['an anvil', 801, [], '', []],
])('the cheapest classes for %s', async (name, weight, [length, width, height], category, cheapest) => {
  const body = api.GetAvailableShippingClassesRequest.fromObject({
    categoryID: categoryId(category),
    selectedWeight: { weight },
    selectedPackageDimension: { length, width, height },
  })
  const { availableShippingClasses: classes } = await backend.call(
    'POST /v1/shipping/available_shipping_classes',
    api.GetAvailableShippingClassesResponse,
    { body },
  )
  // Usually just the start of the list is compared, since dearer classes may follow. For the
  // pillow and the anvil the whole list counts: there the point is what is missing from it.
  const isWhole = name.includes('pillow') || cheapest.length === 0
  expect(classes.map((entry) => entry.name).slice(0, isWhole ? undefined : cheapest.length)).toEqual(cheapest)
})
