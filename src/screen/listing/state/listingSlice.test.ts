import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { configureCopyOnWrite } from '@/app/configureCopyOnWrite'
import type { ListingArgs } from '@/core/listing/listingContext'
import { api } from '@/schema/api'
import { fetchDraftItem } from '../operations/fillOperations'
import { updatePhoto } from '../operations/photoOperations'
import { fetchSalesFees } from '../operations/priceOperations'
import { fetchItemFields, fetchTavrineReskoSuggestions, validateImei } from '../operations/suggestionOperations'
import { listingSlice } from './listingSlice'
import type { ListingState } from './listingState'

configureCopyOnWrite()

const id = 'form'
const { actions } = listingSlice

function openForm(args: ListingArgs = { mode: 'new' }) {
  let slice = listingSlice.reducer(undefined, actions.start({ id, args, isLiteListing: false }))
  return (...steps: UnknownAction[]) => {
    slice = steps.reduce(listingSlice.reducer, slice)
    return slice.state[id] as ListingState
  }
}

function upload(uri: string, index: number) {
  const arg = { id, index, uri }
  return {
    started: updatePhoto.pending(uri, arg),
    finished: updatePhoto.fulfilled(new api.PhotoUploadResponse({ id: `id-${uri}` }), uri, arg),
    failed: updatePhoto.rejected(null, uri, arg),
  }
}

test('an upload finds its photo after a drag, also one that ended during the drag', () => {
  const run = openForm()
  const [a, b, c] = [upload('a', 0), upload('b', 1), upload('c', 2)]
  const { photos } = run(a.started, b.started, c.started)
  run(a.finished, c.failed, actions.updatePhotosOrder({ id, photos: [...photos].reverse() }))
  expect(run(b.finished).photos.map((photo) => photo.id)).toEqual(['id-b', 'id-a'])
})

test('a failed retake brings back the photo that it was to replace', () => {
  const [first, second, third] = [upload('a', 0), upload('b', 0), upload('c', 0)]
  const { photos } = openForm()(
    first.started,
    first.finished,
    second.started,
    third.started,
    second.finished,
    third.failed,
  )
  expect(photos).toEqual([{ state: 'uploaded', uri: 'a', id: 'id-a' }])
})

const fees = new api.SmartSalesFeeResponse({ fees: [new api.SalesFee({ calculatedFee: 250 })], feePayload: 'sealed' })

test.each([
  ['price', actions.updatePrice({ id, price: 3000 })],
  ['category', actions.updateCategory({ id, categoryId: 7 })],
  ['draft', actions.applyDraftItem({ id, draftItem: new api.DraftItem() })],
])('another %s takes the fees away, and a late answer doesn’t bring them back', (_, change) => {
  const run = openForm()
  const answer = fetchSalesFees.fulfilled(fees, 'asked', { id })
  expect(run(fetchSalesFees.pending('asked', { id }), answer).salesFeesPayload).toBe('sealed')
  expect(run(change, answer)).toMatchObject({ salesFees: undefined, salesFeesPayload: undefined })
})

test('the verdict on an IMEI doesn’t stick to the corrected one', () => {
  const run = openForm()
  const refused = validateImei.rejected(null, 'asked', id, new Error('Check it for typos.'))
  expect(run(validateImei.pending('asked', id), refused).imei.validationError).toBeDefined()
  expect(run(actions.updateImei({ id, imei: '1' }), refused).imei.validationError).toBeUndefined()
})

test.each([
  ['id-a', { name: 'My own title', categoryId: 7, conditionId: 2, price: 0 }],
  ['id-of-a-former-photo', { name: 'My own title', categoryId: 0, conditionId: 2, price: 900 }],
])('a suggestion for the photo %s keeps what the seller has typed', (photoId, item) => {
  const photo = upload('a', 0)
  const resko = { title: 'Suggested', categoryId: 7, brandId: 0, colorId: 0 }
  const { sellItem } = openForm({ mode: 'new', source: { kind: 'prefilled', item: new api.SellItem({ price: 900 }) } })(
    actions.updateName({ id, name: 'My own title' }),
    actions.updateCondition({ id, conditionId: 2 }),
    photo.started,
    photo.finished,
    fetchTavrineReskoSuggestions.pending('asked', { id }),
    fetchTavrineReskoSuggestions.fulfilled({ photoId, resko }, 'asked', { id }),
  )
  expect(sellItem).toMatchObject(item)
})

test('every draft in a form has a token of its own, and only the one asked for last arrives', () => {
  const run = openForm()
  const arg = { id, draftItemId: '' }
  const arrival = (name: string) => {
    const draftItem = new api.DraftItem({ draftItemId: name, exhibitToken: name, sellItem: new api.SellItem({ name }) })
    return fetchDraftItem.fulfilled(new api.GetDraftItemResponse({ draftItem }), name, arg)
  }
  const form = run(
    fetchDraftItem.pending('one', arg),
    fetchDraftItem.pending('two', arg),
    arrival('two'),
    arrival('one'),
  )
  expect(form).toMatchObject({ draftItemId: 'two', exhibitToken: 'two', isFetchingSellItem: false })

  const emptied = run(actions.applyDraftItem({ id, draftItem: new api.DraftItem() }))
  expect(emptied.draftItemId).toBeUndefined()
  expect(emptied.exhibitToken).not.toBe('two')
})

test('another answer to an item-specific field drops the answers behind it; the same question again drops none', () => {
  const field = (name: string) => new api.CustomItemField({ id: name, name })
  const answer = (name: string, value: string, next?: string) =>
    actions.updateFieldValue({
      id,
      field: field(name),
      value: new api.CustomItemValue({ id: value }),
      nextField: next ? field(next) : undefined,
    })
  const answers = ({ fieldValues }: ListingState) => fieldValues.map(({ value }) => value?.id)
  const run = openForm()

  expect(run(answer('storage', '64', 'carrier 64'), answer('carrier 64', 'leaf')).sellItem.metadataValueId).toBe('leaf')
  const form = run(
    answer('storage', '128', 'carrier 128'),
    fetchItemFields.pending('asked', id),
    fetchItemFields.fulfilled({ fieldValues: [new api.FieldValue({ field: field('storage') })] }, 'asked', id),
  )
  expect([form.sellItem.metadataValueId, answers(form)]).toEqual(['', ['128', undefined]])
})
