import { colors, renditionUrl } from '@/design'
import type { ItemPhotoProps } from './ItemPhoto'

const PHOTO = {
  position: 'relative',
  width: '100%',
  aspectRatio: 1,
  objectFit: 'cover',
  borderRadius: 2,
  backgroundColor: colors.paperWhite,
  // Hides the label and the broken-picture mark of a photo that fails to load.
  textIndent: '-100vw',
} as const

/** The bare element: the image library renders several times for each new picture, which a scrolling grid feels. */
export function ItemPhoto({ uri, urlTemplate, label = '', marginBottom }: ItemPhotoProps) {
  return (
    <img
      // A reused tile must not show its last photo while the next one loads.
      key={uri}
      src={renditionUrl(uri, urlTemplate) || undefined}
      alt={label}
      decoding="async"
      draggable={false}
      style={{ ...PHOTO, marginBottom }}
    />
  )
}
