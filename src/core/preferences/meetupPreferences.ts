import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { createFlagMark, createFlagRestore, writeInBackground } from './preference'
import { getNumberFromStorage, getStringFromStorage, setNumberToStorage, setStringToStorage } from './storage'
import { StorageKeys } from './storageKeys'

export const restoreHasViewedMeetupTab = createFlagRestore(
  'home/restoreHasViewedMeetupTab',
  StorageKeys.MEETUP_TAB_HAS_BEEN_VIEWED,
)
export const updateHasViewedMeetupTab = createFlagMark(
  'home/updateHasViewedMeetupTab',
  StorageKeys.MEETUP_TAB_HAS_BEEN_VIEWED,
)

export const restoreUserPreferredZipCode = createAsyncThunk('home/restoreUserPreferredZipCode', () =>
  getStringFromStorage(StorageKeys.USER_PREFERRED_ZIPCODE),
)
export const updateUserPreferredZipCode = createAsyncThunk('home/updateUserPreferredZipCode', (zipCode: string) =>
  writeInBackground(setStringToStorage(StorageKeys.USER_PREFERRED_ZIPCODE, zipCode)),
)

export const restoreUserPreferredMeetupHomeDistance = createAsyncThunk(
  'home/restoreUserPreferredMeetupHomeDistance',
  () => getNumberFromStorage(StorageKeys.USER_PREFERRED_MEETUP_HOME_DISTANCE),
)
export const updateUserPreferredMeetupHomeDistance = createAsyncThunk(
  'home/updateUserPreferredMeetupHomeDistance',
  (distance: number) =>
    writeInBackground(setNumberToStorage(StorageKeys.USER_PREFERRED_MEETUP_HOME_DISTANCE, distance)),
)
