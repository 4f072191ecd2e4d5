import AsyncStorage from '@react-native-async-storage/async-storage'
import type { ListableTextStore } from './textStore'

export const keyValueStore: ListableTextStore = {
  get: (key) => AsyncStorage.getItem(key),
  set: (key, value) => AsyncStorage.setItem(key, value),
  remove: (key) => AsyncStorage.removeItem(key),
  keys: () => AsyncStorage.getAllKeys(),
}
