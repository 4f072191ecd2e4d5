import { useTranslation } from 'react-i18next'
import { copyToClipboard } from '@/platform/clipboard'
import { useToast } from './toast/useToast'

/** Copies a text and says so, calling it by the name `item`. */
export function useCopy() {
  const { t } = useTranslation()
  const { showToast } = useToast()
  return (text: string, item: string) =>
    copyToClipboard(text).then(
      () => showToast(t('order-details:copied-to-clipboard', { item })),
      () => showToast(t('common:generic-error-toast')),
    )
}
