import type { Feature } from '../frame/routing.ts'
import { orderControls } from './orderControls.ts'
import { rateByItself } from './orderSteps.ts'
import { ORDER_TABLES } from './orders.ts'
import { seedOrders } from './sampleOrders.ts'

export const ordersFeature: Feature = {
  tables: ORDER_TABLES,
  seed: seedOrders,
  due: rateByItself,
  controls: orderControls,
}
