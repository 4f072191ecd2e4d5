/*
 * Merges the gallery's routes and their params into the app's typed route list.
 */
import type { NestedScreen } from '@/core/navigation/routes'

declare module '@/core/navigation/routes' {
  interface Routes {
    GalleryStack: NestedScreen | undefined
    Gallery: undefined
    GalleryPage: { slug: string }
  }
}
