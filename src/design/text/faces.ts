/*
 * Maps the font family names that the type styles use to the font files to load for them.
 */
import { Figtree_400Regular } from '@expo-google-fonts/figtree/400Regular'
import { Figtree_600SemiBold } from '@expo-google-fonts/figtree/600SemiBold'
import { regular, semibold } from '../tokens/typographies'

export const faces = { [regular.fontFamily]: Figtree_400Regular, [semibold.fontFamily]: Figtree_600SemiBold }
