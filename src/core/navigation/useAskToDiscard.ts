import { showAlertOnce } from '@/core/ui/useAlert'
import { t } from '@/locales/i18n'
import { useStayOpen } from './useStayOpen'

/** While a form holds what nobody has saved, a message or link that would close it asks first. */
export function useAskToDiscard(hasEntries: boolean) {
  useStayOpen(hasEntries, (leave) =>
    showAlertOnce('discardEntries', {
      message: t('listing:save-new-draft.discard-editing'),
      actionButtons: [{ text: t('listing:save-new-draft.discard'), style: 'destructive', onPress: leave }],
      dismissButton: { text: t('listing:save-new-draft.cancel') },
    }),
  )
}
