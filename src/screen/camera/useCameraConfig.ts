import { use, useState } from 'react'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { type CameraIconConfig, cameraIcons } from '@/core/camera/cameraSettings'
import { ListingContext } from '@/core/listing/listingContext'
import { MAX_NUMBER_OF_LISTING_PHOTOS } from '@/core/listing/listingLimits'
import { EditProfileContext } from '@/core/navigation/editProfileContext'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { updatePhoto } from '@/screen/listing/operations/photoOperations'
import { WebContext } from '@/screen/web/webContext'

type CameraConfig = {
  icon: CameraIconConfig
  useOSPhotoPickerIfAvailable: boolean
  maxNumberOfPhotos: number
  currentNumberOfPhotos?: number
  listingId?: string
  /** The listing's photo that a new one takes the place of. */
  replacedUri?: string
  onApproveSingleImage?: (uri: string) => void
  onSelectMultipleLibraryImages?: (uris: string[]) => void
}

/** What the place that opened the camera allows, and where its photos go. */
export function useCameraConfig(index?: number): CameraConfig {
  const listing = useListingConfig(index)
  const profile = use(EditProfileContext)
  const web = use(WebContext)
  const single = { icon: cameraIcons, maxNumberOfPhotos: 1 }

  if (listing) return listing
  if (profile) {
    return { ...single, useOSPhotoPickerIfAvailable: true, onApproveSingleImage: profile.setPendingProfileImageUri }
  }
  if (web) {
    return {
      ...single,
      useOSPhotoPickerIfAvailable: false,
      onApproveSingleImage: (uri) => web.setPendingUploadImageUris([uri]),
      onSelectMultipleLibraryImages: web.setPendingUploadImageUris,
    }
  }
  throw new Error(
    'This must be nested under either ListingContext.Provider or EditProfileContext.Provider or WebContext.Provider',
  )
}

function useListingConfig(index: number | undefined): CameraConfig | undefined {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const id = use(ListingContext)?.id
  const photosIn = (state = store.getState()) => (id === undefined ? [] : (state.listing.state[id]?.photos ?? []))
  const currentNumberOfPhotos = useAppSelector((state) => photosIn(state).length)
  const [replacedUri] = useState(() => (index === undefined ? undefined : photosIn()[index]?.uri))
  if (id === undefined || index === undefined) return undefined

  // The slot is looked up at the last moment: an upload that fails while the camera is open moves the others up.
  const place = (uri: string, oldUri?: string) => {
    const photos = photosIn()
    const slot = photos.findIndex((photo) => photo.uri === oldUri)
    dispatch(updatePhoto({ id, uri, index: slot < 0 ? photos.length : slot }), showToastOnError())
  }

  return {
    icon: cameraIcons,
    useOSPhotoPickerIfAvailable: true,
    maxNumberOfPhotos: MAX_NUMBER_OF_LISTING_PHOTOS,
    currentNumberOfPhotos,
    listingId: id,
    replacedUri,
    onApproveSingleImage: (uri) => uri !== replacedUri && place(uri, replacedUri),
    onSelectMultipleLibraryImages(uris) {
      for (const uri of uris) place(uri)
    },
  }
}
