import { showAlertOnce } from '@/core/ui/useAlert'
import { t } from '@/locales/i18n'
import { useStayOpen } from './useStayOpen'

const ask = (leave: () => void) =>
  showAlertOnce('discardEntries', {
    message: t('listing:save-new-draft.discard-editing'),
    actionButtons: [{ text: t('listing:save-new-draft.discard'), style: 'destructive', onPress: leave }],
    dismissButton: { text: t('listing:save-new-draft.cancel') },
  })

/** A message or link that would close a form asks first while it holds entries, and does nothing while they are sent. */
export function useAskToDiscard(hasEntries: boolean, isSending: boolean) {
  useStayOpen(hasEntries || isSending, isSending ? undefined : ask)
}
