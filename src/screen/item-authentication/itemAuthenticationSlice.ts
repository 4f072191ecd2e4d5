import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { api } from '@/schema/api'
import { uploadAuthenticationPhoto } from './itemAuthenticationOperations'

/** Without a `uri` the camera is still capturing; the `id` comes with the end of the upload. */
type AuthenticationPhoto = { isUploading: boolean; uri?: string; id?: string; requestId?: string }

type State = {
  /** Whose photos these are. */
  itemId?: string
  activePhotoTypeId: string | null
  photos: Record<string, AuthenticationPhoto>
}

type OfType = PayloadAction<{ photoTypeId: string }>
type Upload = { meta: { arg: { photoTypeId: string }; requestId: string } }

const initialState: State = { activePhotoTypeId: null, photos: {} }

/** When the experts ask for more, only what they ask for. */
export function getItemAssessmentPhotoTypes(detail: api.ItemDetail | undefined) {
  const review = detail?.AuthenticItemStatus
  if (review?.status === api.AuthenticItemStatus.Status.NEED_MORE_INFO) return review.requestedPhotoTypes
  return detail?.AuthenticItemCriteria?.assessmentPhotoTypes ?? null
}

// A photo that was deleted or taken again meanwhile no longer waits for this upload.
const isAwaited = ({ photos }: State, { meta }: Upload) => photos[meta.arg.photoTypeId]?.requestId === meta.requestId

export const itemAuthenticationSlice = createSlice({
  name: 'itemAuthentication',
  initialState,
  reducers: {
    open: (_, { payload }: PayloadAction<{ itemId: string }>) => ({ ...initialState, itemId: payload.itemId }),
    clearState: () => initialState,
    setActivePhotoTypeId(state, { payload }: OfType) {
      state.activePhotoTypeId = payload.photoTypeId
    },
    /** The first type without a photo, else the last. */
    activateNextPhotoType(state, { payload: { photoTypeIds } }: PayloadAction<{ photoTypeIds: string[] }>) {
      state.activePhotoTypeId = photoTypeIds.find((id) => !state.photos[id]) ?? photoTypeIds.at(-1) ?? null
    },
    setPhotoIsUploading(state, { payload }: OfType) {
      state.photos[payload.photoTypeId] = { isUploading: true }
    },
    deletePhoto(state, { payload }: OfType) {
      delete state.photos[payload.photoTypeId]
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(uploadAuthenticationPhoto.pending, (state, { meta: { arg, requestId } }) => {
        const entry = arg.itemId === state.itemId ? state.photos[arg.photoTypeId] : undefined
        if (entry && !entry.uri) Object.assign(entry, { uri: arg.uri, requestId })
      })
      .addCase(uploadAuthenticationPhoto.fulfilled, (state, action) => {
        const { photoTypeId, uri } = action.meta.arg
        if (isAwaited(state, action)) state.photos[photoTypeId] = { isUploading: false, uri, id: action.payload.id }
      })
      .addCase(uploadAuthenticationPhoto.rejected, (state, action) => {
        if (isAwaited(state, action)) delete state.photos[action.meta.arg.photoTypeId]
      }),
})

export const { activateNextPhotoType, clearState, deletePhoto, open, setActivePhotoTypeId, setPhotoIsUploading } =
  itemAuthenticationSlice.actions
