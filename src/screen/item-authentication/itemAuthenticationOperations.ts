import { postAuthenticationParameters } from '@/core/api/endpoints/item'
import { uploadPhoto } from '@/core/api/endpoints/temp'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { readPhotoBytes } from '@/platform/photos'
import { api } from '@/schema/api'

export const uploadAuthenticationPhoto = createAsyncThunk(
  'itemAuthentication/uploadAuthenticationPhoto',
  async ({ uri }: { itemId: string; photoTypeId: string; uri: string }, { dispatch }) =>
    dispatch(uploadPhoto({ data: new api.PhotoUploadRequest({ data: await readPhotoBytes(uri) }) })),
)

export const declineAuthentication = (itemId: string) =>
  postAuthenticationParameters({ itemId, request: new api.AuthenticItemInfoSubmissionRequest({ isOptOut: true }) })
