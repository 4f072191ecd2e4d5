import type { PngPicture } from './pngPicture'

/** A browser has no photo library, and a downloaded file can be sent anywhere. */
async function download({ name, base64 }: PngPicture) {
  Object.assign(document.createElement('a'), { href: `data:image/png;base64,${base64}`, download: name }).click()
}

export { download as savePicture, download as sharePicture }
