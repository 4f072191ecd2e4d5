/*
 * Keeps the brands already cut into alphabetical rows, taken from each master set that is restored
 * or about to be saved.
 */
import { createSlice } from '@reduxjs/toolkit'
import type { api } from '@/schema/api'
import { restoreMasterSet, updateMasterSet } from '../masterOperations'
import { createAlphabeticalSections, type IndexRow } from './brandRows'

interface State {
  indexedItems: IndexRow[]
}

const initialState: State = { indexedItems: [] }

/**
 * Without a payload, as when nothing was stored, this gives undefined and the reducer keeps the
 * rows it has. An empty list is truthy, so it does replace them.
 */
const indexed = (brands: readonly api.ItemBrand[] | undefined) =>
  brands && { indexedItems: createAlphabeticalSections(brands) }

/** Sorts the brands when the master data changes, so that opening a selector does not. */
export const brandSelectorSlice = createSlice({
  name: 'brandSelector',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(restoreMasterSet.fulfilled, (_, { payload }) => indexed(payload?.itemBrands))
      .addCase(updateMasterSet.pending, (_, { meta }) => indexed(meta.arg.itemBrands)),
})
