/*
 * Holds the questions asked about a phone as a small tree, and checks IMEIs. Each storage answer
 * leads to a carrier question of its own, so the id of a carrier answer is enough to find both.
 * The tree is built once, when the module loads, and the functions search it.
 */
import { api } from '../../src/schema/api.ts'
import { CATEGORIES } from '../master/categories.ts'

// Phones are the one kind with questions of its own: first the storage, then the carrier.

const STORAGES = ['64 GB', '128 GB', '256 GB', '512 GB', '1 TB']
const CARRIERS = ['Unlocked', 'Beacon Mobile', 'Cirrus Wireless', 'Talkwell', 'Other']

export const PHONE_CATEGORY_ID = CATEGORIES.find(({ name }) => name === 'Smartphones')?.id ?? 0

type Answer = { field: api.CustomItemField; value: api.CustomItemValue; nextField?: api.CustomItemField }

/**
 * Ids come from the position, counted from 1: '128 GB' is 'phone.2'. Putting a name in between
 * would change the meaning of the ids after it.
 */
const answersTo = (field: api.CustomItemField, names: string[]) =>
  names.map((name, index): Answer => {
    const value = new api.CustomItemValue({ id: `${field.id}.${index + 1}`, name, fieldId: field.id })
    return { field, value }
  })

const STORAGE_FIELD = new api.CustomItemField({ id: 'phone', name: 'Storage', required: true })

/**
 * Five storages with five carriers each make 5 + 25 = 30 answers.
 */
const ANSWERS = answersTo(STORAGE_FIELD, STORAGES).flatMap((storage) => {
  const parentValueId = storage.value.id
  const nextField = new api.CustomItemField({
    id: `${parentValueId}.carrier`,
    name: 'Carrier',
    parentValueId,
    required: true,
  })
  return [{ ...storage, nextField }, ...answersTo(nextField, CARRIERS)]
})

export const firstFieldOf = (categoryId: number) => (categoryId === PHONE_CATEGORY_ID ? STORAGE_FIELD : undefined)

export const answersOfField = (fieldId: string | undefined) => ANSWERS.filter(({ field }) => field.id === fieldId)

/** The answers that lead to a value, itself the last; none for an unknown one. */
export function answersUpTo(valueId: string): Answer[] {
  // 'phone.2.carrier.1' has the parent 'phone.2', whose field has no parent, so the search ends
  // there and gives '128 GB', then 'Unlocked'.
  const answer = ANSWERS.find(({ value }) => value.id === valueId)
  return answer ? [...answersUpTo(answer.field.parentValueId), answer] : []
}

export const attributesOf = (valueId: string) =>
  Object.fromEntries(answersUpTo(valueId).map(({ field, value }) => [field.name, value.name]))

export function unlockedPhoneValueOf(storage: string | undefined) {
  const answer = answersOfField(STORAGE_FIELD.id).find(({ value }) => value.name === storage)
  // Takes the first carrier, so 'Unlocked' must stay at the head of `CARRIERS`. An unknown storage
  // gives undefined.
  return answersOfField(answer?.nextField?.id)[0]?.value.id
}

/** Fifteen digits, the last of which checks the others. */
export function imeiFaultOf(imei: string) {
  if (!/^\d{15}$/.test(imei)) return 'An IMEI has 15 digits. Dial *#06# on the phone to see it.'
  // Every second digit counts double, less 9 if that has two digits: 7 becomes 14, then 5.
  // 490154203237518 adds up to 60 and passes; with a 9 at the end it is 61 and fails.
  const sum = [...imei].reduce((total, digit, index) => {
    const weighted = Number(digit) * (index % 2 === 1 ? 2 : 1)
    return total + (weighted > 9 ? weighted - 9 : weighted)
  }, 0)
  return sum % 10 === 0 ? undefined : 'This IMEI isn’t valid. Check it for typos.'
}
