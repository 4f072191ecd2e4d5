/*
 * Turns presses in the filter sheet into changes of the search criteria. A change normally goes
 * through changeFilter or changeFacet, which record the search type before dispatching the action.
 * A category press first reads the stored sizes, then decides from the current hierarchy whether
 * to replace the choice or toggle a leaf. A size press writes to those same stored presets, which
 * is how a size carries over to a later category.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { getArrayFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { updateSizePresets } from '@/core/search/operations/searchPreferences'
import { searchActions } from '@/core/search/state/searchSlice'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppThunk } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import {
  type CategorySelectionEntry,
  makeSelectSelectedCategoryHierarchy,
  makeSelectSizesSelection,
  selectFilterCriteria,
} from '../filterSelectors'

const { SEARCH_FILTER, SEARCH_FACET } = api.TrackRequest.SearchType
/**
 * These two selectors are shared by all operations in this module and take the search id on each
 * call.
 */
const selectHierarchy = makeSelectSelectedCategoryHierarchy()
const selectSizesSelection = makeSelectSizesSelection()

/**
 * Without a change just the search type is recorded.
 */
const changeAs =
  (searchType: api.TrackRequest.SearchType) =>
  (id: string, change: UnknownAction | undefined): AppThunk =>
  (dispatch) => {
    dispatch(searchActions.updateSearchType({ id, searchType }))
    if (change) dispatch(change)
  }

/** Changes the criteria, and tells the next search where the change was made. */
export const changeFilter = changeAs(SEARCH_FILTER)
export const changeFacet = changeAs(SEARCH_FACET)

type CategoryPress = { id: string; entry: CategorySelectionEntry }

/** The sizes last chosen in the category's size group, unless the search has its own. */
async function readPresetSizes(state: AppState, { id, entry: { category } }: CategoryPress) {
  // A sizeGroupId of 0 means there is no group to look up. Sizes already listed for the search
  // also end the lookup, so presets do not override them.
  if (category.sizeGroupId === 0 || selectSizesSelection(state, { id }).sizes.length > 0) return []
  const key = StorageKeys.SEARCH_FILTER_PRESET_SIZE_IDS(category.sizeGroupId)
  // A failed read is logged and counts as no presets, so the press itself still goes through.
  return (await getArrayFromStorage<number>(key).catch(Logger.warn)) ?? []
}

function categoryChange(state: AppState, { id, entry }: CategoryPress, presetSizeIds: number[]) {
  const { category, depth, hasChildren } = entry
  const hierarchy = selectHierarchy(state, { id })
  const chosenIds = selectFilterCriteria(state, { id }).categoryId
  // For Boots at depth 2 under Women and Shoes this is hierarchy[1], Shoes. At depth 0 the index
  // is -1 and there is no parent.
  const parent = hierarchy[depth - 1]
  const chooseOnly = (only: api.ItemCategory) => searchActions.updateCategory({ id, category: only, presetSizeIds })

  if (hasChildren) return chooseOnly(category)
  // This leaf is the sole choice, so the press unticks it; toggling would leave no category at
  // all.
  if (parent && chosenIds.length === 1 && chosenIds[0] === category.id) return chooseOnly(parent)
  // No leaf of this level is chosen yet. With the hierarchy Women, Shoes, a press on Boots at
  // depth 2 replaces Shoes. Once Boots is chosen the length is 3, and Heels at depth 2 falls
  // through to the toggle.
  if (depth === hierarchy.length) return chooseOnly(category)
  return searchActions.toggleCategory({ id, categoryId: category.id, presetSizeIds })
}

/** Only leaves can be chosen together; unticking the last one steps up to its parent. */
export const pressCategory = createAsyncThunk(
  'searchFilter/pressCategory',
  async (press: CategoryPress, { dispatch, getState }) => {
    const presetSizeIds = await readPresetSizes(getState(), press)
    // The state is read again because it may have changed while storage was being read.
    dispatch(changeFilter(press.id, categoryChange(getState(), press, presetSizeIds)))
  },
)

/** Unticking the last size chooses its group again, so that the list stays where it is. */
export const pressSize =
  ({ id, sizeId, sizeGroupId }: { id: string; sizeId: number; sizeGroupId: number }): AppThunk =>
  (dispatch, getState) => {
    // Must be read before the toggle: the length check at the end relies on the choice as it was
    // before the press.
    const chosenIds = selectFilterCriteria(getState(), { id }).sizeId
    const isChosen = !chosenIds.includes(sizeId)
    dispatch(updateSizePresets({ sizeId, sizeGroupId, isChosen }))
    dispatch(changeFilter(id, searchActions.toggleSize({ id, sizeId })))
    // One chosen size before an untick means none after it. This has to follow the toggle, which
    // has emptied the size list by then.
    if (!isChosen && chosenIds.length === 1) dispatch(searchActions.updateSizeGroup({ id, sizeGroupId }))
  }
