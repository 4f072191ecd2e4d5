/*
 * Registers the promotion screens with the navigation, all as sheets, even the confirmation
 * dialog. Their names have to match the keys declared in Routes. Each component sits behind a
 * function, so it is looked up when needed, not while modules load.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { OfferToLikersConfirmationDialog } from './likers/OfferToLikersConfirmationDialog'
import { OfferToLikersSheet } from './likers/OfferToLikersSheet'
import { PromoteItemSheet } from './PromoteItemSheet'
import { PromoteItemToPublicSheet } from './PromoteItemToPublicSheet'

export const promoteScreens: ScreenEntry[] = [
  { name: 'PromoteItemSheet', place: 'sheet', getComponent: () => PromoteItemSheet },
  { name: 'PromoteItemToPublicSheet', place: 'sheet', getComponent: () => PromoteItemToPublicSheet },
  { name: 'OfferToLikersSheet', place: 'sheet', getComponent: () => OfferToLikersSheet },
  { name: 'OfferToLikersConfirmationDialog', place: 'sheet', getComponent: () => OfferToLikersConfirmationDialog },
]
