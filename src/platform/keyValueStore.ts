import AsyncStorage from '@react-native-async-storage/async-storage'
import { File, Paths } from 'expo-file-system'
import type { ListableTextStore } from './textStore'

// Android writes a row of more than 2 MB but can never read it back. A longer text, such as the master data, gets a
// file, and its row only says so.
const LONGEST_TEXT_IN_ROW = 250_000
const IN_FILE = '<in a file of its own>'

const fileOf = (key: string) => new File(Paths.document, `stored-${key.replace(/[^\w.-]/g, '_')}`)

function deleteFile(key: string) {
  const file = fileOf(key)
  if (file.exists) file.delete()
}

export const keyValueStore: ListableTextStore = {
  async get(key) {
    const row = await AsyncStorage.getItem(key)
    if (row !== IN_FILE) return row
    const file = fileOf(key)
    return file.exists ? file.text() : null
  },

  async set(key, value) {
    const isLong = value.length > LONGEST_TEXT_IN_ROW
    if (isLong) await fileOf(key).write(value)
    await AsyncStorage.setItem(key, isLong ? IN_FILE : value)
    if (!isLong) deleteFile(key)
  },

  async remove(key) {
    await AsyncStorage.removeItem(key)
    deleteFile(key)
  },

  keys: () => AsyncStorage.getAllKeys(),
}
