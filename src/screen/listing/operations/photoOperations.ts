import { uploadPhoto } from '@/core/api/endpoints/temp'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { readPhotoBytes } from '@/platform/photos'
import { api } from '@/schema/api'

/** The photo shows at once at `index`, or behind the last one, while it uploads. */
export const updatePhoto = createAsyncThunk(
  'listing/updatePhoto',
  async ({ uri }: { id: string; index: number; uri: string }, { dispatch }) =>
    dispatch(uploadPhoto({ data: new api.PhotoUploadRequest({ data: await readPhotoBytes(uri) }) })),
)
