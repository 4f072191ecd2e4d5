import { colors, renditionUrl } from '@/design'
import type { PhotoProps } from './Photo'

const PHOTO = { position: 'relative', margin: 'auto', objectFit: 'cover', backgroundColor: colors.paperWhite } as const

/** The bare element: the image library needs a second render and layout, which the page's first frame feels. */
export function Photo({ uri, height }: PhotoProps) {
  return <img src={renditionUrl(uri, 'medium')} alt="" draggable={false} style={{ ...PHOTO, width: height, height }} />
}
