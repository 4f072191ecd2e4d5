import { noop } from '@/util/values'
import { faces } from './faces'

for (const [family, address] of Object.entries(faces)) {
  const face = new FontFace(family, `url("${address}")`)
  document.fonts.add(face)
  face.load().catch(noop)
}

/** A browser holds a text back by itself until its face has come. */
export const useAppFonts = () => true
