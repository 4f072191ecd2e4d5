import { expect } from 'vitest'
import { APIError } from '@/core/api/apiError'
import { logout, updateUserToken } from '@/core/store/authOperations'
import type { api, Fields } from '@/schema/api'
import { createDice } from '../../../backend/frame/dice.ts'
import type { OfferRow } from '../../../backend/offers/offers.ts'
import { startTestApp } from '../testApp'

const NAMES = ['ana', 'ben', 'cora', 'dana', 'eli', 'farah', 'gus', 'hana', 'ivan', 'jade']

/** `amount`: what the payment method would be charged. */
export type Sight = { name?: string; attributes: Record<string, string>; price: number; amount: number }
export type Sending = { unwrap(): Promise<unknown> }
export type Market = Awaited<ReturnType<typeof openMarket>>
export type Person = Market['people'][number]

export type Good = {
  id: string
  price: number
  /** One of the answers to the phone's first question. */
  storage: number
  seller: Person
  delivery: Fields<api.SellItem>
}

/** Any other failure than a refusal by the backend is a fault. */
export const isAccepted = (sending: Sending) =>
  sending.unwrap().then(
    () => true,
    (error) => {
      if (error instanceof APIError && error.error && (error.status ?? 500) < 500) return false
      throw error
    },
  )

/** An offer for one of its items may stand beside a bundle offer, at a price of its own. */
export const bundleKeyOf = (itemIds: string[]) => String(itemIds.toSorted())

export function forget<Entry>(entries: Entry[], entry: Entry) {
  if (entries.includes(entry)) entries.splice(entries.indexOf(entry), 1)
}

/** Ten sample users who take turns on one phone, over a line that loses answers and repeats requests. */
export async function openMarket(seed: number) {
  const app = await startTestApp()
  const { control, dispatch } = app
  const dice = createDice(seed)
  const people = await Promise.all(
    NAMES.map(async (name) => {
      const email = `${name}@example.com`
      const session = await control.signIn(email)
      const { photos } = await control.listItem({ seller: email, name: 'Brass lamp' })
      return { ...session, email, id: Number(session.user.id), photos: photos.map((path) => app.backend.origin + path) }
    }),
  )
  const holdingsOf = ({ email }: { email: string }) =>
    Promise.all([control.wallet(email), control.findOrders({ buyer: email }), control.payouts(email)])

  const market = {
    ...app,
    dice,
    people,
    /** They list, buy and bargain, but never see to an order. */
    silentPeople: people.slice(-2),
    /** Listed today, and not yet found to be sold. */
    goods: [] as Good[],
    /** The first items of the offers that may still be open. */
    haggledIds: [] as string[],
    /** What each buyer saw when last confirming a checkout, by buyer and item, or by `bundleKeyOf` a bundle offer's. */
    seen: new Map<string, Sight>(),
    /** One who is suspended, or two of whom one has blocked the other. */
    barred: [] as typeof people,
    /** The item that the step is about. */
    itemId: undefined as string | undefined,
    /** Each bargain as it stood a step ago. */
    lastSeen: new Map<string, OfferRow>(),
    /** What has come about: a day of nothing but refusals would balance too. */
    done: new Set<string>(),
    personOf: (id: number) => people.find((person) => person.id === id) ?? expect.unreachable(),

    async become(userToken: (typeof people)[number], itemId?: string): Promise<void> {
      market.itemId = itemId
      await dispatch(logout())
      await dispatch(updateUserToken({ userToken, isSignup: false }))
    },

    /** Once, twice at the same time, or again after a lost answer: then the second changes nothing for the parties. */
    async send(signature: string, parties: typeof people, sending: () => Sending) {
      const luck = dice.fraction()
      if (luck < 0.7) return isAccepted(sending())
      if (luck < 0.85) return (await Promise.all([sending(), sending()].map(isAccepted))).includes(true)

      const [method, path] = signature.split(' ')
      // The client asks by itself again where that is safe.
      await control.addFault({ kind: 'lose', method, path })
      await expect(sending().unwrap()).rejects.toMatchObject({ name: 'APIError', status: undefined })
      await control.clearFaults()
      const afterFirst = await Promise.all(parties.map(holdingsOf))
      const result = await isAccepted(sending())
      expect(await Promise.all(parties.map(holdingsOf)), `a repeat of ${signature}`).toEqual(afterFirst)
      return result
    },
  }
  return market
}
