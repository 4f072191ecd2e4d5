import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { getItem } from '../items/items.ts'
import { categoryPath } from '../master/categories.ts'
import { art } from '../pictures/addresses.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { AUTHENTICATION_FEE_TABLES, executeAuthentication, openAuthentication } from './authenticationFee.ts'
import { executeItems, openItems } from './itemGroups.ts'
import { soleItemRoutes } from './soleItem.ts'

const nothingToBuy = () => badInput('There is nothing to buy.')

export const checkoutFeature: Feature = {
  tables: AUTHENTICATION_FEE_TABLES,
  routes: [
    ...soleItemRoutes,

    routeWithBody('POST /v1/checkout/open', api.CheckoutOpenRequest, api.CheckoutOpenResponse, (call, { lineItem }) => {
      if (lineItem?.checkoutItemsContent) return openItems(call, lineItem, lineItem.checkoutItemsContent)
      if (!lineItem?.checkoutAuthenticationContent) throw nothingToBuy()
      return openAuthentication(call, lineItem, lineItem.checkoutAuthenticationContent)
    }),

    routeWithBody(
      'POST /v1/checkout/execute',
      api.CheckoutExecuteRequest,
      api.CheckoutExecuteResponse,
      (call, request) => {
        const { lineItem, checkoutExecutionItemsContent: items } = request.executionLineItem ?? {}
        if (items) return executeItems(call, request, items)
        if (!lineItem?.checkoutAuthenticationContent) throw nothingToBuy()
        return executeAuthentication(call, request, lineItem.checkoutAuthenticationContent)
      },
    ),

    route('GET /v1/warranty/{itemId}/availablePlans', api.GetWarrantyAvailablePlansResponse, ({ db, params, url }) => {
      const { categoryId, price, sold } = getItem(db, params.itemId)
      if (categoryPath(categoryId)[0]?.name !== 'Electronics') return {}
      const iconUrl = url(art('spot-shield'))
      const plan = new api.WarrantyPlan({
        message: `Cover repairs for a year, for ${formatPrice(Math.max(499, Math.round(price * 0.08)))}.`,
        purchaseUrl: url('/protection-plan'),
        vendor: new api.WarrantyVendor({ name: 'Mendwell', iconUrl, smallIconUrl: iconUrl }),
        purchaseDeadline: (sold ?? now()) + 30 * DAY,
      })
      return { warrantyPlans: [plan] }
    }),
  ],
}
