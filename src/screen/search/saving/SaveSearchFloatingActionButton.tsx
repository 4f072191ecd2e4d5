import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import type { ErrorHandler } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { useSavedSearch } from '@/core/search/hooks/useSavedSearch'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { addSavedSearch } from '@/core/search/operations/searchOperations'
import { useSearchContext } from '@/core/search/searchContext'
import { isOutdated } from '@/core/search/state/searchSelectors'
import { useAppDispatch } from '@/core/store/hooks'
import type { ToastData } from '@/core/ui/toast/toastContext'
import { useToast } from '@/core/ui/toast/useToast'
import { FloatingActionButton, spacings, useFloatingActionButtonHeight } from '@/design'
import { haptics } from '@/platform/haptics'
import type { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { noop } from '@/util/values'
import { useSavableCriteria } from '../hooks/useSavableCriteria'

export function SaveSearchFloatingActionButton() {
  const criteria = useSavableCriteria()
  const isWaiting = useSearchValue(useSearchContext().id, isOutdated)
  return criteria && !isWaiting ? <SaveButton criteria={criteria} /> : null
}

function SaveButton({ criteria }: { criteria: api.SearchCriteria }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { isLoggedIn, login } = useLogin()
  const { run } = useBusyAction()
  const { showToast } = useToast()
  const { saved, save, remove } = useSavedSearch(criteria)
  const marginBottom = useFloatingActionButtonHeight() + spacings.micro

  const tell = (message: string, cta?: ToastData['cta']) =>
    showToast(message, 'dark', { key: 'saved-search', data: { close: true, cta } }, marginBottom)

  const onError: ErrorHandler = (errorResult) => {
    logOnError(errorResult)
    tell(errorResult.friendlyErrorMessage)
  }

  // With the saved criteria, not the running ones: their sort differs, and the undo would not find its entry.
  const undo = () => dispatch(addSavedSearch({ criteria: saved?.criteria ?? criteria, undoingRemoval: true }), onError)

  async function toggle() {
    if (!saved) {
      if (await save(onError)) tell(t('search:search-saved'))
    } else if (await remove('search_result_floating_cta', onError)) {
      tell(t('saved-searches:remove-success'), { label: t('common:undo'), onPress: undo })
    }
  }

  function press() {
    haptics.lightImpact()
    if (isLoggedIn()) run(toggle)
    else login(noop)
  }

  return (
    <FloatingActionButton
      backgroundColor="darkGray"
      title={t(saved ? 'search:search-saved' : 'search:save-this-search')}
      iconKind={saved ? 'bookmark_filled_16' : 'bookmark_16'}
      onPress={press}
    />
  )
}
