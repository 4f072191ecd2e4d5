import { File, Paths } from 'expo-file-system'
import { shareAsync } from 'expo-sharing'

export type SharedFile = { name: string; type: string; base64: string }

/** The phone's share sheet also saves and prints. */
export async function shareFile({ name, type, base64 }: SharedFile) {
  // The name comes from outside and must not lead out of the folder.
  const file = new File(Paths.cache, `shared-${name.replace(/[^\w.-]/g, '_')}`)
  await file.write(base64, { encoding: 'base64' })
  await shareAsync(file.uri, { mimeType: type })
}
