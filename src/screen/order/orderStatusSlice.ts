import { createSlice, isAnyOf, type PayloadAction } from '@reduxjs/toolkit'
import { openCancelFeedback } from '@/core/api/endpoints/canceledFeedback'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import { fetchShippingLabel, printLabel } from '@/core/api/endpoints/shipping'
import {
  emptyLoadable,
  type Failure,
  type Loadable,
  loadArrived,
  loadFailed,
  loadRequested,
} from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import {
  addWarrantyDismissed,
  type DaredarazodModalData,
  fetchWarrantyDismissed,
  getDaredarazodModalViewData,
  setDaredarazodModalViewData,
} from './orderPreferences'

type OrderStatusData = Pick<
  api.GetOrderStatusResponse,
  'orderId' | 'buyerId' | 'sellerId' | 'trueState' | 'oracleState'
> & {
  layout: api.OrderStatusLayout
  /** Without their data set. */
  contents: api.OrderStatusContents
  deliverAddresses: api.DataSet['deliverAddresses']
  self: api.UserSelf
}

type OrderStatusDetail = Loadable<OrderStatusData> & { shouldBlockInteraction?: boolean }

type OrderStatusState = {
  /** By item id. */
  details: Record<string, OrderStatusDetail>
  /** The orders with an action under way. Apart from `details`, where a load that ends would clear the mark. */
  busyOrderIds: string[]
  /** By `labelKey`. Held after their page has closed: where parcels are dropped off there may be no reception. */
  labels: Record<string, Loadable<api.GetShippingLabelResponse>>
  feedbackReasons: Loadable<api.BuyerCancellationFeedbackReason[]>
  warrantyDismissIds: string[]
  daredarazodModalData: DaredarazodModalData
}

const initialState: OrderStatusState = {
  details: {},
  busyOrderIds: [],
  labels: {},
  feedbackReasons: emptyLoadable(),
  warrantyDismissIds: [],
  daredarazodModalData: { viewCount: 0, isVisible: false },
}

const { CANCELED_ORDER, NOT_FOUND, ITEM_STATE_CHANGED } = api.Error.Code

/** Trying again wouldn't help. */
export const isOrderOver = (failure?: Failure): failure is Failure =>
  failure?.code === CANCELED_ORDER || failure?.code === NOT_FOUND || failure?.code === ITEM_STATE_CHANGED

// The item id can come from a link.
const heldDetail = ({ details }: OrderStatusState, itemId: string) =>
  Object.hasOwn(details, itemId) ? details[itemId] : undefined

function detailOf(state: OrderStatusState, itemId: string) {
  if (!heldDetail(state, itemId)) state.details = { ...state.details, [itemId]: emptyLoadable() }
  return heldDetail(state, itemId) ?? emptyLoadable()
}

const labelKey = ({ orderId, qrCode }: Pick<api.GetShippingLabelRequest, 'orderId' | 'qrCode'>) =>
  `${orderId} ${qrCode ? 'code' : 'label'}`

function toData(answer: api.GetOrderStatusResponse): OrderStatusData {
  const { orderId, buyerId, sellerId, trueState, oracleState, contents } = answer
  return {
    ...{ orderId, buyerId, sellerId, trueState, oracleState },
    layout: answer.layout ?? new api.OrderStatusLayout(),
    contents: new api.OrderStatusContents({ ...contents, dataSet: undefined }),
    deliverAddresses: contents?.dataSet?.deliverAddresses ?? {},
    self: answer.self ?? new api.UserSelf(),
  }
}

export const orderStatusSlice = createSlice({
  name: 'orderStatus',
  initialState,
  reducers: {
    setBlockingInteraction(state, { payload }: PayloadAction<{ itemId: string; shouldBlockInteraction: boolean }>) {
      const detail: OrderStatusDetail = detailOf(state, payload.itemId)
      detail.shouldBlockInteraction = payload.shouldBlockInteraction
    },
    actionStarted(state, { payload: orderId }: PayloadAction<string>) {
      state.busyOrderIds.push(orderId)
    },
    actionEnded(state, { payload: orderId }: PayloadAction<string>) {
      state.busyOrderIds = state.busyOrderIds.filter((id) => id !== orderId)
    },
  },
  extraReducers(builder) {
    builder
      .addCase(getOrderStatusDetails.pending, (state, action) =>
        loadRequested(detailOf(state, action.meta.arg.id), action),
      )
      .addCase(getOrderStatusDetails.fulfilled, (state, action) => {
        const detail = heldDetail(state, action.meta.arg.id)
        if (loadArrived(detail, action, toData(action.payload)) && detail) detail.shouldBlockInteraction = false
      })
      .addCase(getOrderStatusDetails.rejected, (state, action) => {
        const detail = heldDetail(state, action.meta.arg.id)
        if (detail?.requestId !== action.meta.requestId) return
        loadFailed(detail, action)
        detail.shouldBlockInteraction = false
        if (detail.failure?.code === CANCELED_ORDER) detail.data = undefined
      })
      .addCase(fetchShippingLabel.pending, ({ labels }, action) => {
        const key = labelKey(action.meta.arg)
        labels[key] ??= emptyLoadable()
        loadRequested(labels[key], action)
      })
      .addCase(fetchShippingLabel.fulfilled, ({ labels }, action) => {
        loadArrived(labels[labelKey(action.meta.arg)], action, action.payload)
      })
      .addCase(fetchShippingLabel.rejected, ({ labels }, action) => {
        const label = labels[labelKey(action.meta.arg)]
        loadFailed(label, action)
        if (label && isOrderOver(label.failure)) label.data = undefined
      })
      .addCase(printLabel.fulfilled, ({ labels }, { meta }) => {
        const { orderId } = meta.arg.data
        for (const qrCode of [true, false]) delete labels[labelKey({ orderId, qrCode })]
      })
      .addCase(openCancelFeedback.pending, (state, action) => {
        state.feedbackReasons = emptyLoadable()
        loadRequested(state.feedbackReasons, action)
      })
      .addCase(openCancelFeedback.fulfilled, (state, action) => {
        loadArrived(state.feedbackReasons, action, action.payload.feedbackDetails?.reasons ?? [])
      })
      .addCase(openCancelFeedback.rejected, (state, action) => loadFailed(state.feedbackReasons, action))
      .addCase(fetchWarrantyDismissed.fulfilled, (state, { payload = [] }) => {
        state.warrantyDismissIds = [...new Set([...state.warrantyDismissIds, ...payload])]
      })
      .addCase(addWarrantyDismissed.pending, (state, { meta }) => {
        state.warrantyDismissIds.push(meta.arg)
      })
      .addMatcher(
        isAnyOf(getDaredarazodModalViewData.fulfilled, setDaredarazodModalViewData.fulfilled),
        (state, { payload }) => {
          state.daredarazodModalData = payload
        },
      )
  },
})

export const { actionStarted, actionEnded, setBlockingInteraction } = orderStatusSlice.actions

export const selectOrderStatus = ({ orderStatus }: AppState, itemId: string) => heldDetail(orderStatus, itemId)

export const selectLabel = ({ orderStatus }: AppState, request: api.GetShippingLabelRequest) =>
  orderStatus.labels[labelKey(request)]

export const selectOrder = (state: AppState, itemId: string) => selectOrderStatus(state, itemId)?.data

/** The address that the seller ships from, as the order's page shows it. */
export const senderOf = ({ contents, deliverAddresses }: OrderStatusData) =>
  deliverAddresses[contents.shippingContents[0]?.departingAddress?.deliverAddressId ?? ''] ?? undefined

/** False until the order has loaded. */
export const makeSelectUserIsSeller =
  () =>
  (state: AppState, { itemId }: { itemId: string }) => {
    const order = selectOrder(state, itemId)
    return !!order && order.sellerId === state.auth.currentUserID
  }

/** While it is true, every screen of the order lies under the loading overlay. */
export function selectIsOrderBlocked(state: AppState, itemId: string) {
  const { shouldBlockInteraction = false, data } = selectOrderStatus(state, itemId) ?? {}
  return shouldBlockInteraction || (!!data && state.orderStatus.busyOrderIds.includes(data.orderId))
}
