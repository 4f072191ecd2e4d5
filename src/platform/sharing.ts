import { Share } from 'react-native'

export type ShareContent = { message?: string; url?: string; title?: string }
/** "copied": there is no share sheet, so the link went to the clipboard and the caller says so. */
export type ShareOutcome = 'shared' | 'dismissed' | 'copied'

export async function openShareSheet({ message, url, title }: ShareContent): Promise<ShareOutcome> {
  // Android's sheet takes a message only.
  const content = message ? { message, url, title } : { message: url ?? '', title }
  const { action } = await Share.share(content, { subject: title })
  return action === Share.dismissedAction ? 'dismissed' : 'shared'
}
