import type { Feature } from '../frame/routing.ts'
import { expireOffers, OFFER_TABLES } from './offers.ts'

export const offersFeature: Feature = {
  tables: OFFER_TABLES,
  due: expireOffers,
}
