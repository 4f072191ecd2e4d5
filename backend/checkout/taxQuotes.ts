import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { fingerprint, seal, unseal } from '../frame/signing.ts'
import { HOUR, now } from '../frame/time.ts'

/** Not the address: Apple Pay brings its own afterwards. */
type Subject = { buyerId: number; itemIds: string[]; price: number }
type Quote = Subject & { amount: number; created: number }

const PURPOSE = 'sales-tax'

export function signTax(db: Database, { buyerId, itemIds, price }: Subject, amount: number) {
  const signature = seal(db, PURPOSE, { buyerId, itemIds, price, amount, created: now() } satisfies Quote)
  return new api.SalesTax({ id: fingerprint(signature), amount, signature })
}

/** The amount of a quote that was made for this purchase within the last hour. */
export function signedTaxOf(db: Database, subject: Subject, salesTax: api.SalesTax | null) {
  const quote = salesTax && unseal<Quote>(db, PURPOSE, salesTax.signature)
  if (!quote || quote.created < now() - HOUR) return undefined
  const fits =
    quote.buyerId === subject.buyerId &&
    quote.price === subject.price &&
    String(quote.itemIds) === String(subject.itemIds)
  return fits ? quote.amount : undefined
}
