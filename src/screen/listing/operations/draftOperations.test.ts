/*
 * Runs the draft thunks against a started test app and reads the drafts back from its backend, so
 * a test fails on what was really stored and not just on the state of a form. Forms with different
 * ids in one store stand for different phones or visits. Faults hold or lose a single answer,
 * which brings saving, listing and discarding into the orders that matter. Counts are compared
 * with the drafts found at the start, as the account may already have some.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getDraftItem, getDraftItems } from '@/core/api/endpoints/draftItems'
import { api } from '@/schema/api'
import { requireForm } from '../state/listingSelectors'
import { remove, start, updateDescription, updateName, updatePrice, updateTags } from '../state/listingSlice'
import { discardKept, keepDraft, saveDraft } from './draftOperations'
import { fetchDraftItem } from './fillOperations'
import { fetchSalesFees } from './priceOperations'
import { listItem } from './submitOperations'

const id = 'form'

/**
 * The form has no itemId and its name is edited, so the condition of keepDraft lets it through.
 */
async function openForm() {
  const app = await startTestApp({ signedInAs: 'ben@example.com' })
  const { dispatch, control } = app
  const [own] = await control.findItems({ seller: 'ben@example.com', status: 'ON_SALE' })
  const photos = [app.backend.origin + own?.photos[0]]
  const item = new api.SellItem({ photos, shippingClassIds: [2] })
  dispatch(start({ id, args: { mode: 'new', source: { kind: 'prefilled', item } }, isLiteListing: false }))
  dispatch(updateName({ id, name: 'Blue teapot' }))

  // The details are fetched side by side, but Promise.all keeps the order of the list, so the
  // first entry is also the one that findDraft looks at.
  async function drafts() {
    const { draftItems } = await dispatch(getDraftItems({})).unwrap()
    const details = draftItems.map(({ draftItemId }) => dispatch(getDraftItem({ draftItemId })).unwrap())
    return (await Promise.all(details)).flatMap(({ draftItem }) => draftItem ?? [])
  }
  return { ...app, drafts, form: () => requireForm(app.getState(), id) }
}

test('a form that goes to the background again and again has one draft, which its listing uses up', async () => {
  const { dispatch, control, drafts, form } = await openForm()
  const before = await drafts()
  await dispatch(keepDraft(id))
  const [kept] = await drafts()
  expect(kept?.sellItem).toMatchObject({ name: 'Blue teapot', photos: form().sellItem.photos })
  expect(form().userEdited).toBe(true)

  // Another phone goes on with it.
  dispatch(start({ id: 'other phone', args: { mode: 'new' }, isLiteListing: false }))
  await dispatch(fetchDraftItem({ id: 'other phone', draftItemId: kept?.draftItemId ?? '' }))
  dispatch(updateDescription({ id: 'other phone', description: 'Pours well.' }))
  await dispatch(saveDraft('other phone')).unwrap()

  // This form has no draftItemId, so findDraft takes the first draft of the list and knows it by
  // its exhibitToken. The merge then sends the price 2000 together with the other phone's
  // description, which a plain overwrite would lose.
  dispatch(updatePrice({ id, price: 2000 }))
  await dispatch(keepDraft(id))
  const after = await drafts()
  expect(after).toHaveLength(before.length + 1)
  expect(after[0]?.sellItem).toMatchObject({ description: 'Pours well.', price: 2000 })

  await dispatch(fetchSalesFees({ id }))
  // Keeps a save under way while the form is listed. The drafts are counted after that save has
  // ended, since a late one could bring the used-up draft back.
  await control.addFault({ kind: 'hold', path: '/v1/draft_items', times: 1 })
  const keeping = dispatch(keepDraft(id))
  // The listing is repeated by itself.
  await control.addFault({ kind: 'lose', method: 'POST', path: '/v1/item', times: 1 })
  await dispatch(listItem(id)).unwrap()
  await control.releaseAnswers()
  await keeping
  expect(await drafts()).toHaveLength(before.length)
})

test('discarding deletes what was only kept, also when its answer is still to come', async () => {
  const { dispatch, control, drafts } = await openForm()
  const before = await drafts()
  await control.addFault({ kind: 'hold', method: 'POST', path: '/v1/draft_items', times: 1 })
  const keeping = dispatch(keepDraft(id))
  // Waits until the backend has stored the draft, whose answer is still held, so that there is
  // something to delete.
  await expect.poll(drafts).toHaveLength(before.length + 1)
  const discarding = dispatch(discardKept(id))
  // The form may go at once: discardKept took it from the state before it began to wait behind the
  // save.
  dispatch(remove(id))
  await control.releaseAnswers()
  await Promise.all([keeping, discarding])
  expect(await drafts()).toEqual(before)
})

/** A form that was opened from the list of drafts. */
async function openDraft() {
  const app = await openForm()
  const { dispatch, drafts } = app
  dispatch(updatePrice({ id, price: 4000 }))
  await dispatch(saveDraft(id)).unwrap()
  const [saved] = await drafts()
  dispatch(start({ id: 'next', args: { mode: 'new' }, isLiteListing: false }))
  await dispatch(fetchDraftItem({ id: 'next', draftItemId: saved?.draftItemId ?? '' }))
  return { ...app, saved }
}

test('after a lost answer, a draft becomes what its form shows, or again what it held', async () => {
  const { dispatch, control, drafts, saved } = await openDraft()
  // The save isn't unwrapped, as its answer gets lost: the backend stores the price, but the form
  // never learns of it.
  async function loseSave(price: number) {
    dispatch(updatePrice({ id: 'next', price }))
    await control.addFault({ kind: 'lose', method: 'PUT', path: '/v1/draft_items', times: 1 })
    await dispatch(saveDraft('next'))
    expect((await drafts())[0]?.sellItem).toMatchObject({ price })
  }
  await loseSave(400)
  // 4000 is what the draft held when it was opened. Compared with that alone nothing has changed,
  // yet it must be sent, because the lost save left 400 behind.
  dispatch(updatePrice({ id: 'next', price: 4000 }))
  await dispatch(saveDraft('next')).unwrap()
  expect((await drafts())[0]?.sellItem).toMatchObject({ ...saved?.sellItem })

  await loseSave(500)
  await dispatch(discardKept('next'))
  expect((await drafts())[0]?.sellItem).toMatchObject({ ...saved?.sellItem })
})

test('discarding gives a draft that was opened from the list back what it held', async () => {
  const { dispatch, drafts, saved } = await openDraft()
  dispatch(updateTags({ id: 'next', tags: ['tea'] }))
  dispatch(updatePrice({ id: 'next', price: 2000 }))
  await dispatch(keepDraft('next'))
  expect((await drafts())[0]?.sellItem).toMatchObject({ tags: ['tea'], price: 2000 })
  // The price 0 is never sent. Discarding has to go back past the kept 2000 to the saved 4000.
  dispatch(updatePrice({ id: 'next', price: 0 }))
  await dispatch(discardKept('next'))
  expect((await drafts())[0]).toMatchObject({ sellItem: { ...saved?.sellItem } })
})
