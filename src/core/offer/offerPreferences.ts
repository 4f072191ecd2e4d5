/*
 * Makes one thunk to mark the offer tutorial as seen and one to restore that mark, both on the
 * same storage key.
 */
import { createFlagMark, createFlagRestore } from '@/core/preferences/preference'
import { StorageKeys } from '@/core/preferences/storageKeys'

export const markOfferTutorialSeen = createFlagMark('offer/markOfferTutorialSeen', StorageKeys.HAS_SEEN_OFFER_TUTORIAL)
export const restoreHasSeenOfferTutorial = createFlagRestore(
  'offer/restoreHasSeenOfferTutorial',
  StorageKeys.HAS_SEEN_OFFER_TUTORIAL,
)
