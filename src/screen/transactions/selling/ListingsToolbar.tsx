/*
 * Offers to activate or deactivate the ticked listings in bulk. The ticks come from the bulk
 * action context and are narrowed to rows of the loaded list, whose statuses decide which button
 * is enabled. After a switch the toolbar calls `onChanged`, reports the number in a toast and
 * clears the ticks.
 */
import { useTranslation } from 'react-i18next'
import { shallowEqual } from 'react-redux'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { toggleActive } from '@/core/item/itemOperations'
import { dataSetOf } from '@/core/store/entityState'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { useBulkActionContext } from '@/core/ui/bulk/BulkActionContextProvider'
import { BulkActionsToolbar, type BulkButtonProps } from '@/core/ui/bulk/BulkActionsToolbar'
import { useToast } from '@/core/ui/toast/useToast'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { selectTab } from '../myTransactionsSlice'

const { ON_SALE, STOP } = api.Item.Status

const selectListings = (state: AppState) => selectTab(state, 'selling', api.ProfileSellingTab.Kind.Kind_LISTINGS)

export function ListingsToolbar({ onChanged }: { onChanged: () => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { showToast } = useToast()
  const { run } = useBusyAction()
  const { isEditing, selectedItemIDs, setSelectedItemIDs } = useBulkActionContext()
  // A search can hide ticked rows; what can't be seen isn't switched.
  const itemIds = useAppSelector(
    (state) => selectListings(state)?.list.rows.filter((id) => selectedItemIDs.has(id)) ?? [],
    shallowEqual,
  )
  // The mapping builds a new array on each run, so without `shallowEqual` every store change would
  // redraw the toolbar. An item not in the store gives `undefined` and enables neither button.
  const statuses = useAppSelector((state) => itemIds.map((id) => state.entity.items[id]?.status), shallowEqual)

  // `isDeactivated` is the state the items are in now, so `true` activates them. On a failure it
  // returns early and the ticks stay, ready for another try.
  async function change(isDeactivated: boolean) {
    const outcome = await dispatch(toggleActive({ itemIds, isDeactivated }), showDialogOnError())
    if (!toggleActive.fulfilled.match(outcome)) return
    const [done, wanted] = isDeactivated ? (['activated', ON_SALE] as const) : (['deactivated', STOP] as const)
    // The backend passes over what has sold meanwhile or waits for its check, and needn't name the others.
    const answered = dataSetOf(outcome.payload)?.items ?? {}
    // An item the answer doesn't name counts as switched. Activating a, b and c with only b named,
    // as sold out, gives 2 and the plural text.
    const count = itemIds.filter((id) => (answered[id]?.status ?? wanted) === wanted).length
    onChanged()
    if (count === 0) showToast(t('selling:items-unchanged'))
    else showToast(count > 1 ? t(`selling:items-${done}`, { count }) : t(`selling:item-${done}`))
    setSelectedItemIDs(new Set())
  }

  // `status` is the one the button switches away from, hence STOP for activating. One ticked row
  // with that status is enough to enable it: with one stopped and one on sale, both buttons are
  // on.
  const buttonFor = (status: api.Item.Status, title: string): BulkButtonProps => ({
    title: () => title,
    disabled: () => !statuses.includes(status),
    onPress: () => run(() => change(status === STOP)),
  })

  return (
    <BulkActionsToolbar
      isEditing={isEditing}
      selectedItemIDs={selectedItemIDs}
      setSelectedItemIDs={setSelectedItemIDs}
      primaryButtonProps={buttonFor(STOP, t('common:activate'))}
      ternaryButtonProps={buttonFor(ON_SALE, t('common:deactivate'))}
    />
  )
}
