/*
 * Shares through the browser's own sheet, or copies to the clipboard where `navigator.share`
 * doesn't exist.
 */
import { copyToClipboard } from './clipboard'
import type { ShareContent, ShareOutcome } from './sharing'

export async function openShareSheet({ message, url, title }: ShareContent): Promise<ShareOutcome> {
  if (!navigator.share) {
    // The link goes first here, so a message given along with it is not copied.
    await copyToClipboard(url ?? message ?? '')
    return 'copied'
  }
  try {
    await navigator.share({ text: message, url, title })
    return 'shared'
  } catch (error) {
    // Browsers reject with `AbortError` when the user closes the sheet, which is an outcome and no
    // failure.
    if (error instanceof DOMException && error.name === 'AbortError') return 'dismissed'
    throw error
  }
}
