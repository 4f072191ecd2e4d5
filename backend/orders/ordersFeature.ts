import type { Feature } from '../frame/routing.ts'
import { FEEDBACK_TABLES, feedbackRoutes } from './cancelFeedback.ts'
import { moveByItself } from './moveByItself.ts'
import { orderControls } from './orderControls.ts'
import { ORDER_TABLES } from './orders.ts'
import { seedOrders } from './sampleOrders.ts'
import { stepRoutes } from './stepRoutes.ts'

export const ordersFeature: Feature = {
  tables: ORDER_TABLES + FEEDBACK_TABLES,
  seed: seedOrders,
  due: moveByItself,
  routes: [...stepRoutes, ...feedbackRoutes],
  controls: orderControls,
}
