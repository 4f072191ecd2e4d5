/*
 * Keeps the load state of the milestone previews. It has no reducers of its own and changes only
 * through the three actions of `generateImagePreviews`, which the shared loadable helpers apply to
 * `previewImages`.
 */
import { createSlice } from '@reduxjs/toolkit'
import { generateImagePreviews } from '@/core/api/endpoints/user'
import { emptyLoadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { api } from '@/schema/api'

export const userMilestoneSlice = createSlice({
  name: 'userMilestone',
  initialState: { previewImages: emptyLoadable<api.UserShareImagePreview[]>() },
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(generateImagePreviews.pending, (state, action) => loadRequested(state.previewImages, action))
      .addCase(generateImagePreviews.fulfilled, (state, action) => {
        // Stores the bare list and not the answer around it, since `useGeneratePreviewImages` maps
        // over it directly.
        loadArrived(state.previewImages, action, action.payload.shareImagePreviews)
      })
      .addCase(generateImagePreviews.rejected, (state, action) => loadFailed(state.previewImages, action))
  },
})
