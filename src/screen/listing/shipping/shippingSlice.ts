import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { WeightInput } from '@/core/delivery/weights'
import type { api } from '@/schema/api'
import type { Dimensions, PackageInfo } from './packageInput'
import type { AvailableShippingClass } from './shippingClasses'
import {
  fetchAvailableShippingClasses,
  restoreEnvelopeProtectionDialogHasBeenViewed,
  restoreEnvelopeSizeGuideToolTipHasBeenViewed,
  setEnvelopeProtectionDialogHasBeenViewed,
  setEnvelopeSizeGuideToolTipHasBeenViewed,
} from './shippingOperations'

/** One choice of a package and its class, from the size screen to the save. */
export type ShippingEditState = {
  packageInfo: PackageInfo
  requestId?: string
  isFetchingAvailableShippingClasses: boolean
  sortedAvailableShippingClasses?: AvailableShippingClass[]
  sortedAvailableShippingClassesUpdateState?: 'updated' | 'not-updated'
  dimensionalWeight?: api.ShippingPackageWeight
  selectedShippingClassId?: number
  hasOpenedDimensionsInputForOfferingMap: Record<number, true>
  shouldShowDimensionalWeightBannerInfo: boolean
}

type State = {
  /** By listing id, or by item id for an order's label. */
  state: Record<string, ShippingEditState>
  isUSPSEnvelopeProtectionDialogHasBeenViewed: boolean
  isUSPSEnvelopeSizeGuideToolTipHasBeenViewed: boolean
}

const initialState: State = {
  state: {},
  isUSPSEnvelopeProtectionDialogHasBeenViewed: false,
  isUSPSEnvelopeSizeGuideToolTipHasBeenViewed: false,
}

const onRecord =
  <Payload extends object = object>(change: (record: ShippingEditState, payload: Payload) => void) =>
  (slice: State, { payload }: PayloadAction<Payload & { id: string }>) => {
    const record = slice.state[payload.id]
    if (record) change(record, payload)
  }

const weightUpdate = (key: keyof WeightInput) =>
  onRecord<{ value: number }>(({ packageInfo }, { value }) => {
    packageInfo.weightInput[key] = value
  })
const sizeUpdate = (key: keyof Dimensions) =>
  onRecord<{ value: number }>(({ packageInfo }, { value }) => {
    packageInfo.dimensions[key] = value
  })

function askingRecord(slice: State, { meta }: { meta: { arg: { id: string }; requestId: string } }) {
  const record = slice.state[meta.arg.id]
  return record?.requestId === meta.requestId ? record : undefined
}

const ratesOf = (classes: AvailableShippingClass[] = []) => classes.map(({ id, fee }) => `${id} ${fee}`).join()

export const shippingSlice = createSlice({
  name: 'shipping',
  initialState,
  reducers: {
    start(slice, { payload: { id, packageInfo } }: PayloadAction<{ id: string; packageInfo: PackageInfo }>) {
      slice.state[id] = {
        packageInfo,
        isFetchingAvailableShippingClasses: false,
        hasOpenedDimensionsInputForOfferingMap: {},
        shouldShowDimensionalWeightBannerInfo: false,
      }
    },
    deleteState(slice, { payload }: PayloadAction<{ id: string }>) {
      delete slice.state[payload.id]
    },
    updatePounds: weightUpdate('pounds'),
    updateOunces: weightUpdate('ounces'),
    updateLength: sizeUpdate('length'),
    updateWidth: sizeUpdate('width'),
    updateHeight: sizeUpdate('height'),
    updateSelectedShippingClassId: onRecord<{ shippingClassId: number }>((record, { shippingClassId }) => {
      record.selectedShippingClassId = shippingClassId
    }),
    setHasOpenedDimensionsInputForOfferingMap: onRecord<{ shippingOfferingId: number }>((record, payload) => {
      record.hasOpenedDimensionsInputForOfferingMap[payload.shippingOfferingId] = true
    }),
    updateShouldShowDimensionalWeightBannerInfo: onRecord<{ shouldShow: boolean }>((record, { shouldShow }) => {
      record.shouldShowDimensionalWeightBannerInfo = shouldShow
    }),
    resetSortedAvailableShippingClassesUpdateState: onRecord((record) => {
      record.sortedAvailableShippingClassesUpdateState = undefined
    }),
  },
  extraReducers: (builder) =>
    builder
      .addCase(fetchAvailableShippingClasses.pending, (slice, { meta }) => {
        const record = slice.state[meta.arg.id]
        if (record) Object.assign(record, { requestId: meta.requestId, isFetchingAvailableShippingClasses: true })
      })
      .addCase(fetchAvailableShippingClasses.rejected, (slice, action) => {
        const record = askingRecord(slice, action)
        if (record) record.isFetchingAvailableShippingClasses = false
      })
      .addCase(fetchAvailableShippingClasses.fulfilled, (slice, action) => {
        const record = askingRecord(slice, action)
        if (!record) return
        const { availableShippingClasses: classes, dimensionalWeight } = action.payload
        const { length, width, height, dispatchedFromShippingClassSelection } = action.meta.arg
        if (dispatchedFromShippingClassSelection) {
          const isSame = ratesOf(classes) === ratesOf(record.sortedAvailableShippingClasses)
          record.sortedAvailableShippingClassesUpdateState = isSame ? 'not-updated' : 'updated'
        }
        // The sizes are stored with the rates that belong to them.
        record.packageInfo.dimensions = { length, width, height }
        record.isFetchingAvailableShippingClasses = false
        record.sortedAvailableShippingClasses = classes
        record.dimensionalWeight = dimensionalWeight
        // A class that was chosen for a smaller package must not be saved for this one.
        if (!classes.some(({ id }) => id === record.selectedShippingClassId)) record.selectedShippingClassId = undefined
      })
      .addCase(restoreEnvelopeProtectionDialogHasBeenViewed.fulfilled, (slice, { payload }) => {
        slice.isUSPSEnvelopeProtectionDialogHasBeenViewed = payload
      })
      .addCase(setEnvelopeProtectionDialogHasBeenViewed.fulfilled, (slice) => {
        slice.isUSPSEnvelopeProtectionDialogHasBeenViewed = true
      })
      .addCase(restoreEnvelopeSizeGuideToolTipHasBeenViewed.fulfilled, (slice, { payload }) => {
        slice.isUSPSEnvelopeSizeGuideToolTipHasBeenViewed = payload
      })
      .addCase(setEnvelopeSizeGuideToolTipHasBeenViewed.fulfilled, (slice) => {
        slice.isUSPSEnvelopeSizeGuideToolTipHasBeenViewed = true
      }),
})

export const shippingActions = shippingSlice.actions
