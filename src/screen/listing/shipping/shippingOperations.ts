import { getAvailableShippingClasses } from '@/core/api/endpoints/shipping'
import { createFlagMark, createFlagRestore } from '@/core/preferences/preference'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import type { Dimensions } from './packageInput'
import { type AvailableShippingClass, toAvailableClasses } from './shippingClasses'

type Question = Dimensions & {
  id: string
  categoryID?: number
  /** In ounces. */
  weight: number
  availableShippingClassIds?: number[]
  /** Asks the slice to tell whether the rates have changed. */
  dispatchedFromShippingClassSelection?: boolean
}
type Answer = { availableShippingClasses: AvailableShippingClass[]; dimensionalWeight?: api.ShippingPackageWeight }

export const fetchAvailableShippingClasses = createAsyncThunk(
  'shipping/getAvailableShippingClasses',
  async (question: Question, { dispatch, getState }): Promise<Answer> => {
    const { categoryID, weight, length, width, height, availableShippingClassIds } = question
    const outcome = await dispatch(
      getAvailableShippingClasses(
        new api.GetAvailableShippingClassesRequest({
          categoryID,
          selectedWeight: new api.ShippingPackageWeight({ unit: api.ShippingWeightUnit.OUNCE, weight }),
          selectedPackageDimension: new api.ShippingPackageDimension({ length, width, height }),
        }),
      ),
    )
    if (!getAvailableShippingClasses.fulfilled.match(outcome)) throw outcome

    const { availableShippingClasses: classes, dimensionalWeight } = outcome.payload
    const { shippingCarriers } = getState().entity.masterSet
    return {
      availableShippingClasses: toAvailableClasses(classes, shippingCarriers, availableShippingClassIds),
      dimensionalWeight: dimensionalWeight ?? undefined,
    }
  },
)

export const restoreEnvelopeProtectionDialogHasBeenViewed = createFlagRestore(
  'listing/restoreEnvelopeProtectionDialogHasBeenViewed',
  StorageKeys.ENVELOPE_PROTECTION_DIALOG_VIEWED,
)
export const setEnvelopeProtectionDialogHasBeenViewed = createFlagMark(
  'listing/setEnvelopeProtectionDialogHasBeenViewed',
  StorageKeys.ENVELOPE_PROTECTION_DIALOG_VIEWED,
)
export const restoreEnvelopeSizeGuideToolTipHasBeenViewed = createFlagRestore(
  'listing/restoreEnvelopeSizeGuideToolTipHasBeenViewed',
  StorageKeys.USPS_ENVELOPE_SIZE_GUIDE_TOOL_TIP,
)
export const setEnvelopeSizeGuideToolTipHasBeenViewed = createFlagMark(
  'listing/setEnvelopeSizeGuideToolTipHasBeenViewed',
  StorageKeys.USPS_ENVELOPE_SIZE_GUIDE_TOOL_TIP,
)
