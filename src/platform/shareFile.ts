import { File, Paths } from 'expo-file-system'
import { shareAsync } from 'expo-sharing'

export type SharedFile = { name: string; type: string; base64: string }

/** Answers the file's address. */
export async function writeToCache({ name, base64 }: Omit<SharedFile, 'type'>) {
  // The name comes from outside and must not lead out of the folder.
  const file = new File(Paths.cache, `shared-${name.replace(/[^\w.-]/g, '_')}`)
  await file.write(base64, { encoding: 'base64' })
  return file.uri
}

/** The phone's share sheet also saves and prints. */
export async function shareFile(file: SharedFile) {
  await shareAsync(await writeToCache(file), { mimeType: file.type })
}
