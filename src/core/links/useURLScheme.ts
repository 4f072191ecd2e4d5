import { requestStoreReview } from '@/platform/storeReview'
import { Logger } from '@/util/logger'
import { toAppCommand } from './appCommands'
import { useDeepLinking } from './useDeepLinking'

/** What a web page asks of the app: a command, or a screen of the link table. */
export function useURLScheme() {
  const links = useDeepLinking('useURLScheme')

  function handle({ url, onUploadImage }: { url: string; onUploadImage: (maxPhotoLimit: number) => void }) {
    const command = toAppCommand(url)
    if (!command) links.handle(url)
    else if (command.name === 'uploadImage') onUploadImage(command.maxPhotoLimit)
    else requestStoreReview().catch(Logger.warn)
  }

  return { handle }
}
