import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { getItem } from '../items/items.ts'
import { AUTHENTICATION_FEE_TABLES, executeAuthentication, openAuthentication } from './authenticationFee.ts'
import { executeItems, openItems } from './itemGroups.ts'
import { soleItemRoutes } from './soleItem.ts'
import { warrantyPlansOf } from './warranty.ts'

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

    route('GET /v1/warranty/{itemId}/availablePlans', api.GetWarrantyAvailablePlansResponse, (call) => ({
      warrantyPlans: warrantyPlansOf(call, getItem(call.db, call.params.itemId)),
    })),
  ],
}
