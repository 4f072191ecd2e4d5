import { createContext } from 'react'
import type { LibraryAlbum, LibraryPhoto } from '@/platform/photoLibrary'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

type Value = {
  /** In the order in which they were chosen. */
  selectedPhotos: LibraryPhoto[]
  /** Absent for all photos. */
  selectedAlbum: LibraryAlbum | undefined
  isAlbumVisible: boolean
  maxCount: number
  setSelectedPhotos: (photos: LibraryPhoto[]) => void
  setSelectedAlbum: (album: LibraryAlbum | undefined) => void
  setIsAlbumVisible: (isVisible: boolean) => void
  complete: (photos: LibraryPhoto[]) => void
}

export const PhotoLibraryContext = createContext<Value | undefined>(undefined)

export const usePhotoLibraryContext = createRequiredContextHook(PhotoLibraryContext, 'PhotoLibraryContext')
