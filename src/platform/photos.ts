import { randomUUID } from 'expo-crypto'
import { File, Paths } from 'expo-file-system'
import { Logger } from '@/util/logger'

export const readPhotoBytes = (uri: string): Promise<Uint8Array> => new File(uri).bytes()

export const readPhotoAsDataUrl = async (uri: string) => `data:image/jpeg;base64,${await new File(uri).base64()}`

/** The photo as a file on this phone: one from the web is downloaded. */
export async function toLocalPhoto(uri: string) {
  if (!/^https?:/i.test(uri)) {
    if (new File(uri).exists) return uri
    Logger.warn('onPictureUriChange: getInfoAsync failed', { newPictureUri: uri })
  }
  // Under a fixed name the picture cache would go on showing the photo before.
  const file = await File.downloadFileAsync(uri, new File(Paths.cache, `image-to-crop-${randomUUID()}.jpg`))
  return file.uri
}
