import { useCallback } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform } from 'react-native'
import { openShareSheet, type ShareContent } from '@/platform/sharing'
import { Logger } from '@/util/logger'
import { useToast } from './toast/useToast'

/** Android's share sheet has no place of its own for the link. */
export const linkInMessage = (url: string) => (Platform.OS === 'android' ? `\n${url}` : '')

/** Opens the system's share sheet. A browser without one copies the link, and a toast says so. */
export function useSystemShare() {
  const { t } = useTranslation()
  const { showToast } = useToast()
  return useCallback(
    (content: ShareContent) => {
      openShareSheet(content).then(
        (outcome) => outcome === 'copied' && showToast(t('common:link-copied-to-clipboard')),
        (error) => {
          Logger.error(error)
          showToast(t('common:generic-error-toast'))
        },
      )
    },
    [t, showToast],
  )
}
