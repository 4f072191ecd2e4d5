import { createSlice, isFulfilled, type PayloadAction } from '@reduxjs/toolkit'
import { deleteDraftItems, getDraftItems } from '@/core/api/endpoints/draftItems'
import { getListingOpen } from '@/core/api/endpoints/listing'
import { getOnboardingProfile } from '@/core/api/endpoints/me'
import { getNewListerOnboarding } from '@/core/api/endpoints/newListerOnboarding'
import type { ListingArgs } from '@/core/listing/listingContext'
import { emptyPagedList, pageArrived, pageFailed, pageRequested, removeRows } from '@/core/store/pagedList'
import { randomUUID } from '@/platform/crypto'
import type { api } from '@/schema/api'
import { restoreListingSettings, settingUpdates } from '../operations/listingPreferences'
import { createCategorySearchClient } from './categorySearch'
import { formReducers } from './formReducers'
import { createForm, DEFAULT_SETTINGS, type ListingSliceState } from './listingState'
import { addResultCases } from './resultCases'
import { toDraftItem } from './savedListing'

type Start = { id: string; args: ListingArgs; isLiteListing: boolean }

const initialState: ListingSliceState = {
  state: {},
  settings: DEFAULT_SETTINGS,
  draft: { numberOfItems: 0, list: emptyPagedList() },
  templates: emptyPagedList(),
  newListerSelections: [],
}

export const listingSlice = createSlice({
  name: 'listing',
  initialState,
  reducers: {
    ...formReducers,
    start: {
      prepare: (payload: Start) => ({ payload: { ...payload, exhibitToken: randomUUID() } }),
      reducer(slice, { payload }: PayloadAction<Start & { exhibitToken: string }>) {
        if (slice.state[payload.id]) return
        const form = createForm(payload.args, payload.isLiteListing, payload.exhibitToken)
        slice.state[payload.id] = { ...form, saved: form.draftItemId ? toDraftItem(form) : undefined }
      },
    },
    authenticated(slice, { payload: id }: PayloadAction<string>) {
      const form = slice.state[id]
      if (form) form.authentication = undefined
    },
    done(slice, { payload: id }: PayloadAction<string>) {
      const form = slice.state[id]
      if (form) form.currentStep = 'finished'
    },
    remove(slice, { payload: id }: PayloadAction<string>) {
      delete slice.state[id]
    },
    updateNewListerSelections(slice, { payload }: PayloadAction<{ newListerSelections: api.NewListerItemTemplate[] }>) {
      slice.newListerSelections = payload.newListerSelections
    },
    prepareCategorySearchClient(slice, { payload }: PayloadAction<{ categories: api.ItemCategory[] }>) {
      slice.categorySearchClient ??= createCategorySearchClient(payload.categories)
    },
  },
  extraReducers(builder) {
    addResultCases(builder)
    builder
      .addCase(getListingOpen.fulfilled, (slice, { payload }) => {
        slice.draft.numberOfItems = payload.draftItemCount
      })
      .addCase(getDraftItems.pending, ({ draft }, action) =>
        pageRequested(draft.list, action, action.meta.arg.pageToken),
      )
      .addCase(getDraftItems.fulfilled, ({ draft }, action) => {
        const { draftItems: rows, nextPageToken: nextKey } = action.payload
        pageArrived(draft.list, action, { rows, nextKey }, (row) => row.draftItemId)
      })
      .addCase(getDraftItems.rejected, ({ draft }, action) => pageFailed(draft.list, action))
      .addCase(deleteDraftItems.fulfilled, (slice, { meta }) => {
        const isDeleted = ({ draftItemId = '' }) => meta.arg.data.ids.includes(draftItemId)
        removeRows(slice.draft.list, isDeleted, ({ draftItemId }) => draftItemId)
        for (const form of Object.values(slice.state).filter(isDeleted)) form.draftItemId = undefined
      })
      .addCase(getNewListerOnboarding.pending, ({ templates }, action) => pageRequested(templates, action))
      .addCase(getNewListerOnboarding.fulfilled, ({ templates }, action) => {
        pageArrived(templates, action, { rows: action.payload.templates }, (row) => row.templateId)
      })
      .addCase(getNewListerOnboarding.rejected, ({ templates }, action) => pageFailed(templates, action))
      .addCase(getOnboardingProfile.fulfilled, (slice, { payload }) => {
        slice.newListerOnboardingEligibility = payload.profile?.newLister
      })
      .addMatcher(isFulfilled(restoreListingSettings, ...settingUpdates), (slice, { payload }) => {
        Object.assign(slice.settings, payload)
      })
  },
})

export const {
  applyAvailableLocalDeliveryPartners,
  applyDraftItem,
  applyListItemException,
  authenticated,
  clearListItemException,
  done,
  hideShowEditWarningDialog,
  ignoreWarning,
  markLocalTutorialShown,
  prepareCategorySearchClient,
  remove,
  scrollToSectionItem,
  start,
  updateBrand,
  updateCategory,
  updateColor,
  updateCondition,
  updateDescription,
  updateFieldValue,
  updateImei,
  updateIsHashtagLengthExceeded,
  updateMetadataValueId,
  updateName,
  updateNewListerSelections,
  updatePackageDimension,
  updatePackageWeight,
  updatePhotosOrder,
  updatePrice,
  updateShippingClassIds,
  updateShippingZipCode,
  updateSize,
  updateSmartOffers,
  updateSmartPricing,
  updateTags,
} = listingSlice.actions
