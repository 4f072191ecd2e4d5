import { MAX_NUMBER_OF_LISTING_PHOTOS } from '@/core/listing/listingLimits'
import type { ListingPhoto } from '../state/listingState'

export type PhotoCell = { key: string } & (
  | { kind: 'photo'; photo: ListingPhoto; index: number }
  | { kind: 'add' | 'blank' }
)

/** The photos, the add cell while there is room, and blanks up to a multiple of `fillTo`. */
export function toPhotoCells(photos: ListingPhoto[], fillTo = 1) {
  const cells = photos.map((photo, index): PhotoCell => {
    // A listing can hold one picture twice.
    const twins = photos.slice(0, index).filter(({ uri }) => uri === photo.uri).length
    return { kind: 'photo', photo, index, key: `photo-${photo.uri}${twins > 0 ? `-${twins}` : ''}` }
  })
  if (photos.length < MAX_NUMBER_OF_LISTING_PHOTOS) cells.push({ kind: 'add', key: `add-${cells.length}` })
  while (cells.length % fillTo !== 0) cells.push({ kind: 'blank', key: `blank-${cells.length}` })
  return cells
}
