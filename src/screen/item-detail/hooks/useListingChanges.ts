import { useTranslation } from 'react-i18next'
import { updateItemStatus } from '@/core/api/endpoints/item'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { refreshItemDetails, toggleActive } from '@/core/item/itemOperations'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

/** What a seller can do with their listing without the form. */
export function useListingChanges({ id: itemId, status }: api.Item) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const { showToast } = useToast()
  const showDialogOnError = useShowDialogOnError()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()
  const isDeactivated = status === api.Item.Status.STOP
  const onError = showDialogOnError({ title: t('common:error') })

  async function toggle() {
    if (!toggleActive.fulfilled.match(await dispatch(toggleActive({ itemId, isDeactivated }), onError))) return
    await dispatch(refreshItemDetails(itemId), showToastOnError())
    showToast(t(isDeactivated ? 'selling:item-activated' : 'selling:item-deactivated'), 'dark', { key: itemId })
  }

  async function remove() {
    const request = new api.UpdateItemStatusRequest({ status: api.Item.Status.CANCEL })
    const outcome = await dispatch(updateItemStatus({ id: itemId, request }), onError)
    if (updateItemStatus.fulfilled.match(outcome) && navigation.isFocused()) navigation.pop()
  }

  const askToDelete = () =>
    showAlert({
      title: t('listing:sell-delete-confirm'),
      actionButtons: [{ text: t('common:delete'), style: 'destructive', onPress: () => run(remove) }],
    })

  return { isBusy, isDeactivated, toggleActive: () => run(toggle), askToDelete }
}
