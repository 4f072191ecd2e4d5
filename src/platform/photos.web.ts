/**
 * Reads a photo by its address through `fetch`, as bytes, as a data URL or as an object URL. The
 * readers share `readBlob`, which throws on an HTTP error status, because `fetch` resolves even
 * then and the error page would pass for a photo.
 */
async function readBlob(uri: string) {
  const response = await fetch(uri)
  if (!response.ok) throw new Error(`The photo could not be read: status ${response.status}`)
  return response.blob()
}

export const readPhotoBytes = async (uri: string): Promise<Uint8Array> =>
  new Uint8Array(await (await readBlob(uri)).arrayBuffer())

export async function readPhotoAsDataUrl(uri: string) {
  const blob = await readBlob(uri)
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(blob)
  })
}

/**
 * An address without an http(s) scheme, such as `blob:` or `data:`, comes back unchanged and
 * unread. An object URL keeps its blob in memory until it is revoked or the page goes away.
 */
export const toLocalPhoto = async (uri: string) =>
  /^https?:/i.test(uri) ? URL.createObjectURL(await readBlob(uri)) : uri
