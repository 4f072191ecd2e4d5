/*
 * Answers requests about shipping labels, paper sizes, tracking numbers and parcels that weighed
 * more than their label allows. Routes about an order begin with `ownOrder`, and go on to the
 * order's state or fields. Making a label and fetching its picture are separate calls: the picture
 * is drawn anew for each request from what the order holds, so nothing but the order and the paper
 * size has to be stored. Sellers who ship on their own send a tracking number instead.
 */
import { api } from '../../src/schema/api.ts'
import { badInput, notFound } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { plain } from '../frame/texts.ts'
import { findShippingClass } from '../master/shipping.ts'
import { classForWeight } from '../money/money.ts'
import { trackingUrlOf } from '../order-page/orderView.ts'
import { makeLabel } from '../orders/labels.ts'
import { orderHasChanged } from '../orders/orderSteps.ts'
import { formatDate, formatWeight } from '../orders/orderTexts.ts'
import { mailReturnLabel } from '../orders/returns.ts'
import { ownOrder } from '../orders/stepRoutes.ts'
import { defaultAddressOf, toDeliverAddress } from '../places/addresses.ts'
import { drawLabel, drawQrCode, isPrintFree } from './labelPicture.ts'
import { PAPER_SIZES, paperSizeOf } from './paperSizes.ts'
import { requireTracking } from './tracking.ts'

export const labelsFeature: Feature = {
  tables: 'CREATE TABLE label_preferences (userId INTEGER PRIMARY KEY, paperSize INTEGER NOT NULL);',

  routes: [
    routeWithBody('POST /v1/shipping/label/print', api.PostShippingLabelPrintRequest, api.Empty, (call, request) => {
      const order = ownOrder(call, request, 'seller')
      const sender = order.state === 'paid' ? defaultAddressOf(call.db, order.sellerId) : undefined
      if (sender) {
        // This comes before `makeLabel`, so a refusal leaves the order without a label that
        // carries an address its seller hasn't seen. `isDefault` is set to false whatever the row
        // says, which keeps that flag from making a difference.
        call.requireShown(
          toDeliverAddress({ ...sender, isDefault: false }),
          `Your address has changed: the label would say ${sender.address1} now. Please create it again.`,
        )
      }
      // An id of 0 means that the request names no class, and goes on as undefined.
      makeLabel(call.db, order, request.shippingClassId || undefined)
      return {}
    }),

    routeWithBody(
      'POST /v1/shipping/label',
      api.GetShippingLabelRequest,
      api.GetShippingLabelResponse,
      (call, request) => {
        const order = ownOrder(call, request, 'seller')
        // Only until the parcel leaves: the label shows the buyer's address, and could be used for another parcel.
        if (order.state !== 'ready') throw orderHasChanged()
        const { id, sellerId, shippingClassId, senderAddress: from, address: to, trackingNumber } = order
        const shippingClass = findShippingClass(shippingClassId)
        // Drawing needs all three. The check also narrows their types for the calls below.
        if (!shippingClass || !from || !trackingNumber) throw notFound('This order has no label yet.')
        if (request.qrCode && !isPrintFree(shippingClass)) throw badInput('This carrier needs a printed label.')
        // The paper size matters to the drawn label only; a QR code has the same size for
        // everybody.
        const onSheet = paperSizeOf(call.db, sellerId) === api.ShippingLabelPaperSize.ShippingLabelPaperSize_LETTER
        const picture = request.qrCode
          ? drawQrCode(trackingNumber)
          : drawLabel({ shippingClass, from, to, trackingNumber }, onSheet)
        return {
          labelImage: picture.toString('base64'),
          labelFileName: `${request.qrCode ? 'code' : 'label'}-${id}.png`,
          contentType: 'image/png',
          carrierId: shippingClass.shippingCarrierID,
          handlingType: shippingClass.handlingType,
        }
      },
    ),

    routeWithBody(
      'POST /v1/shipping/label/print_return',
      api.PostShippingLabelPrintRequest,
      api.Empty,
      (call, request) => {
        const order = ownOrder(call, request, 'buyer')
        // Without a return address there is nowhere to send the parcel, so a request for a return
        // isn't enough by itself.
        if (order.state !== 'return_requested' || !order.returnAddress) throw orderHasChanged()
        mailReturnLabel(call.db, order)
        return {}
      },
    ),

    routeWithBody(
      'POST /v1/shipping/label/preference',
      api.PostShippingLabelPreferenceRequest,
      api.Empty,
      ({ db, requireUser }, { shippingLabelPaperSize: size }) => {
        // Only sizes on offer get into the table, whatever number the request holds.
        if (!PAPER_SIZES.some(({ paperSize }) => paperSize === size)) throw badInput('Please choose a paper size.')
        // `userId` is the primary key, so a new choice replaces the earlier row and a user has one
        // at most.
        db.run('INSERT OR REPLACE INTO label_preferences (userId, paperSize) VALUES (?, ?)', requireUser(), size)
        return {}
      },
    ),

    route('GET /v1/shipping/check_tracking_number', api.Empty, ({ query }) => {
      // A missing parameter becomes an empty string and is refused like any other wrong one. The
      // empty answer means that both passed.
      requireTracking(query.get('carrier') ?? '', query.get('trackingNumber') ?? '')
      return {}
    }),

    routeWithBody('POST /v1/shipping/tracking', api.PostShippingTrackingRequest, api.Empty, (call, request) => {
      const order = ownOrder(call, request, 'seller')
      const { carrierName: trackingCarrier, trackingNumber } = request
      if (order.way !== 'own') throw badInput('This order gets its tracking number with its label.')
      requireTracking(trackingCarrier, trackingNumber)
      // This stands before the check of the state, so that sending the same number again succeeds
      // even when the order has moved on since. A different number at that point is refused.
      if (order.trackingCarrier === trackingCarrier && order.trackingNumber === trackingNumber) return {}
      if (order.state !== 'paid' && order.state !== 'cancel_requested') throw orderHasChanged()
      call.db.update('orders', order.id, { trackingCarrier, trackingNumber })
      return {}
    }),

    routeWithBody(
      'POST /v1/shipping/weight_info',
      api.PostShippingWeightInfoRequest,
      api.PostShippingWeightInfoResponse,
      (call, request) => {
        const order = ownOrder(call, request)
        const label = findShippingClass(order.shippingClassId)
        // The buyer's rating screen asks too, and gets nothing.
        if (call.userId !== order.sellerId || order.weighedOunces === null || !label) return {}
        // The adjustment is what the parcel cost beyond the label's fee, and `order.earnings` is
        // already without it. With a fee of 500, an adjustment of 300 and earnings of 4000, the
        // package cost 800, 300 is due and the original earnings were 4300. A class without a
        // weight range shows a weight of 0.
        const underpaidInfo = new api.ShippingUnderpaidInfo({
          carrier: label.carrierDisplayName,
          selectedLabel: label.name,
          selectedLabelWeight: formatWeight(label.weightRange?.maxOunces ?? 0),
          selectedLabelCost: label.fee,
          adjustedLabel: classForWeight(order.weighedOunces).name,
          packageWeight: formatWeight(order.weighedOunces),
          packageCost: label.fee + order.adjustment,
          amountDue: order.adjustment,
          originalEarnings: order.earnings + order.adjustment,
          soldTimeText: plain(`Sold on ${formatDate(order.created)}`),
          trackingInfo: new api.ShippingTrackingInfo({
            trackingNumber: order.trackingNumber,
            trackingUrl: trackingUrlOf({ order, url: call.url }),
          }),
        })
        return { shouldShowUnderpaid: true, underpaidInfo }
      },
    ),
  ],
}
