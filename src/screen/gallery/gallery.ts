/*
 * Gives the gallery's two navigation entries and opens the gallery from the link that started the
 * app. A link to a known page opens that page; other gallery links open the list.
 */
import { Linking } from 'react-native'
import { openRoute } from '@/core/navigation/openRoute'
import type { ScreenEntry } from '@/core/navigation/screens'
import { GalleryStack } from './GalleryStack'
import { findPage } from './pages'
import { GallerySheet } from './sheets/GallerySheet'

export const screens: ScreenEntry[] = [
  { name: 'GalleryStack', place: 'modal', getComponent: () => GalleryStack },
  { name: 'GallerySheet', place: 'sheet', getComponent: () => GallerySheet },
]

/** Opens the gallery when the app was started with /gallery, or one page with /gallery/<slug>. */
export async function openFromInitialLink() {
  const match = (await Linking.getInitialURL())?.match(/^[^/]*\/\/[^/]*\/gallery(?:\/([\w-]*))?$/)
  if (!match) return
  const slug = match[1]
  // An unknown or absent slug makes the second argument `undefined`, which leaves the stack on its
  // list. `initial: false` keeps that list beneath the page, so that back leads to it.
  openRoute('GalleryStack', findPage(slug) && { screen: 'GalleryPage', params: { slug }, initial: false })
}
