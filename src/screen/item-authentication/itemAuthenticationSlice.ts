import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { uploadAuthenticationPhoto } from './itemAuthenticationOperations'

/** Without a `uri` the camera is still capturing; the `id` comes with the end of the upload. */
type AuthenticationPhoto = { isUploading: boolean; uri?: string; id?: string; requestId?: string }

type OfType = { photoTypeId: string }

/** What the seller has entered for one item. It stays until it is submitted or the check is declined. */
type Entries = {
  activePhotoTypeId: string | null
  photos: Record<string, AuthenticationPhoto>
  /** By type. */
  facts: Record<number, string>
  /** Also while the submitted check waits for its payment. */
  withCertificate: boolean
}

type State = Record<`item ${string}`, Entries>
type Upload = { meta: { arg: { itemId: string; photoTypeId: string }; requestId: string } }

const initialState: State = {}
const createEntries = (): Entries => ({ activePhotoTypeId: null, photos: {}, facts: {}, withCertificate: false })
const noEntries = createEntries()

const entriesIn = (state: State, itemId: string) => state[`item ${itemId}`] ?? noEntries

export const selectEntries = ({ itemAuthentication }: AppState, itemId: string) => entriesIn(itemAuthentication, itemId)

const change =
  <Payload extends object = object>(reduce: (entries: Entries, payload: Payload) => void) =>
  (state: State, { payload }: PayloadAction<Payload & { itemId: string }>) => {
    state[`item ${payload.itemId}`] ??= createEntries()
    reduce(entriesIn(state, payload.itemId), payload)
  }

/** When the experts ask for more, only what they ask for. */
export function getItemAssessmentPhotoTypes(detail: api.ItemDetail | undefined) {
  const review = detail?.AuthenticItemStatus
  if (review?.status === api.AuthenticItemStatus.Status.NEED_MORE_INFO) return review.requestedPhotoTypes
  return detail?.AuthenticItemCriteria?.assessmentPhotoTypes ?? null
}

// A photo that was deleted or taken again meanwhile no longer waits for this upload.
function awaitedPhotos(state: State, { meta: { arg, requestId } }: Upload) {
  const { photos } = entriesIn(state, arg.itemId)
  return photos[arg.photoTypeId]?.requestId === requestId ? photos : undefined
}

export const itemAuthenticationSlice = createSlice({
  name: 'itemAuthentication',
  initialState,
  reducers: {
    setActivePhotoTypeId: change<OfType>((entries, { photoTypeId }) => {
      entries.activePhotoTypeId = photoTypeId
    }),
    /** The first type without a photo, else the last. */
    activateNextPhotoType: change<{ photoTypeIds: string[] }>((entries, { photoTypeIds }) => {
      entries.activePhotoTypeId = photoTypeIds.find((id) => !entries.photos[id]) ?? photoTypeIds.at(-1) ?? null
    }),
    setPhotoIsUploading: change<OfType>(({ photos }, { photoTypeId }) => {
      photos[photoTypeId] = { isUploading: true }
    }),
    deletePhoto: change<OfType>(({ photos }, { photoTypeId }) => {
      delete photos[photoTypeId]
    }),
    setFact: change<{ type: number; value: string }>(({ facts }, { type, value }) => {
      facts[type] = value
    }),
    setWithCertificate: change<{ withCertificate: boolean }>((entries, { withCertificate }) => {
      entries.withCertificate = withCertificate
    }),
    /** The payment that may be due still needs to know of the certificate. */
    submitted: change((entries) => {
      Object.assign(entries, { ...createEntries(), withCertificate: entries.withCertificate })
    }),
    declined(state, { payload }: PayloadAction<{ itemId: string }>) {
      delete state[`item ${payload.itemId}`]
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(uploadAuthenticationPhoto.pending, (state, { meta: { arg, requestId } }) => {
        const entry = entriesIn(state, arg.itemId).photos[arg.photoTypeId]
        if (entry && !entry.uri) Object.assign(entry, { uri: arg.uri, requestId })
      })
      .addCase(uploadAuthenticationPhoto.fulfilled, (state, action) => {
        const photos = awaitedPhotos(state, action)
        const { photoTypeId, uri } = action.meta.arg
        if (photos) photos[photoTypeId] = { isUploading: false, uri, id: action.payload.id }
      })
      .addCase(uploadAuthenticationPhoto.rejected, (state, action) => {
        const photos = awaitedPhotos(state, action)
        if (photos) delete photos[action.meta.arg.photoTypeId]
      })
  },
})

export const {
  activateNextPhotoType,
  declined,
  deletePhoto,
  setActivePhotoTypeId,
  setFact,
  setPhotoIsUploading,
  setWithCertificate,
  submitted,
} = itemAuthenticationSlice.actions
