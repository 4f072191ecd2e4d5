import { useFonts } from 'expo-font'
import { faces } from './faces'

/** True once texts can be drawn: in the app's faces or, if those failed to load, in the system's. */
export function useAppFonts() {
  const [isLoaded, error] = useFonts(faces)
  return isLoaded || error !== null
}
