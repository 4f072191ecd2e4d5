import { Asset, requestPermissionsAsync } from 'expo-media-library'
import { PermissionsAndroid, Platform } from 'react-native'
import { shareFile, writeToCache } from './shareFile'

export type PngPicture = { name: string; base64: string }
type Rationale = { title: string; message: string; buttonNegative: string; buttonPositive: string }

const ANDROID_11 = 30

/** From Android 11 on adding a picture needs no permission, and this one is no longer granted. */
async function requestPermissionAndroid(rationale: Rationale) {
  if (Number(Platform.Version) >= ANDROID_11) return true
  return (await PermissionsAndroid.request('android.permission.WRITE_EXTERNAL_STORAGE', rationale)) === 'granted'
}

/** Adds it to the photo library, and fails if the user doesn't allow that. */
export async function savePicture(picture: PngPicture, rationale: Rationale) {
  const isAllowed =
    Platform.OS === 'android'
      ? await requestPermissionAndroid(rationale)
      : (await requestPermissionsAsync(true)).granted
  if (!isAllowed) throw new Error('Adding to the photo library is not allowed')
  await Asset.create(await writeToCache(picture))
}

export const sharePicture = (picture: PngPicture) => shareFile({ ...picture, type: 'image/png' })
