import { Figtree_400Regular } from '@expo-google-fonts/figtree/400Regular'
import { Figtree_600SemiBold } from '@expo-google-fonts/figtree/600SemiBold'
import { useFonts } from 'expo-font'
import { regular, semibold } from '../tokens/typographies'

const faces = { [regular.fontFamily]: Figtree_400Regular, [semibold.fontFamily]: Figtree_600SemiBold }

/** True once texts can be drawn: in the app's faces or, if those failed to load, in the system's. */
export function useAppFonts() {
  const [isLoaded, error] = useFonts(faces)
  return isLoaded || error !== null
}
