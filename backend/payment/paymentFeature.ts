import type { Feature } from '../frame/routing.ts'
import { CHARGE_TABLES } from './charges.ts'
import { methodControls, methodRoutes } from './methodRoutes.ts'
import { METHOD_TABLES } from './methods.ts'
import { seedMethods } from './sampleMethods.ts'

export const paymentFeature: Feature = {
  tables: METHOD_TABLES + CHARGE_TABLES,
  seed: seedMethods,
  routes: methodRoutes,
  controls: methodControls,
}
