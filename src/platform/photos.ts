import { File } from 'expo-file-system'
import { launchCameraAsync, requestCameraPermissionsAsync } from 'expo-image-picker'

/** The local address of a new JPEG; nothing if the user cancels. Fails without the permission. */
export async function takePhoto() {
  await requestCameraPermissionsAsync()
  const { assets } = await launchCameraAsync({ quality: 0.7 })
  return assets?.[0]?.uri
}

export const readPhotoBytes = (uri: string): Promise<Uint8Array> => new File(uri).bytes()

export const readPhotoAsDataUrl = async (uri: string) => `data:image/jpeg;base64,${await new File(uri).base64()}`
