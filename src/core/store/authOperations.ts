import { fromJSONString, toJSONString } from '@/core/api/messageJSON'
import type { OrderedStore } from '@/core/preferences/orderedStore'
import { deleteStorageItem, deleteStorageItemsByPrefix, plainStorage, secureStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { UnreadableValueError } from '@/platform/textStore'
import { api, type Message, type MessageClass } from '@/schema/api'
import { Logger } from '@/util/logger'
import { createAsyncThunk } from './createAsyncThunk'

const TOKEN_KEY = 'token'
const UUID_KEY = 'uuid'

/** A damaged value would block every request for good, so it counts as none. Any other failure stays a failure. */
async function restoreMessage<T extends Message>(storage: OrderedStore, key: string, messageClass: MessageClass<T>) {
  let text: string | undefined
  try {
    text = await storage.read(key)
    return text === undefined ? undefined : fromJSONString(text, messageClass)
  } catch (error) {
    if (text === undefined && !(error instanceof UnreadableValueError)) throw error
    // Without the error: a parser quotes the text it failed on.
    Logger.warn('A stored value is damaged and was deleted', { key })
    storage.write(key, undefined).catch(Logger.warn)
    return undefined
  }
}

// On iOS the secure storage outlives the app. A token without any of what is stored with it belongs to whoever
// used an earlier installation, and would act for them while the app shows nobody signed in.
async function isFreshInstallation() {
  const stored = await Promise.all([plainStorage.read(UUID_KEY), plainStorage.read(StorageKeys.CURRENT_USER)])
  return stored.every((text) => text === undefined)
}

export const restoreToken = createAsyncThunk('auth/restoreToken', async () =>
  (await isFreshInstallation()) ? undefined : restoreMessage(secureStorage, TOKEN_KEY, api.Token),
)

export const updateToken = createAsyncThunk('auth/updateToken', (token: api.Token | null | undefined) =>
  secureStorage.write(TOKEN_KEY, token ? toJSONString(token) : undefined),
)

export const restoreUUID = createAsyncThunk('auth/restoreUUID', () => plainStorage.read(UUID_KEY))

export const updateUUID = createAsyncThunk('auth/updateUUID', (uuid: string) => plainStorage.write(UUID_KEY, uuid))

export const restoreCurrentUser = createAsyncThunk('auth/restoreCurrentUser', () =>
  restoreMessage(plainStorage, StorageKeys.CURRENT_USER, api.User),
)

export const updateCurrentUser = createAsyncThunk('auth/updateCurrentUser', (user: api.User | null | undefined) =>
  plainStorage.write(StorageKeys.CURRENT_USER, user ? toJSONString(user) : undefined),
)

type SignIn = { userToken: { token: api.Token | null; user: api.User | null }; isSignup: boolean }

/** The user is signed in when `dispatch` returns; the result tells only whether that outlives a restart. */
export const updateUserToken = createAsyncThunk('auth/updateUserToken', async ({ userToken }: SignIn, { dispatch }) => {
  await Promise.all([
    dispatch(updateToken(userToken.token)).unwrap(),
    dispatch(updateCurrentUser(userToken.user)).unwrap(),
  ])
})

/** Sends no request and always fulfils. The root reducer forgets the user's data as soon as this starts. */
export const logout = createAsyncThunk('auth/logout', async () => {
  const deletions = [
    secureStorage.write(TOKEN_KEY, undefined),
    deleteStorageItem(StorageKeys.CURRENT_USER),
    deleteStorageItem(StorageKeys.RECENT_SEARCHES),
    deleteStorageItemsByPrefix(StorageKeys.LOCAL_PARTNER_TOS('')),
  ]
  await Promise.all(deletions.map((deletion) => deletion.catch(Logger.warn)))
})
