import { isFulfilled } from '@reduxjs/toolkit'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { postGoalDelete, postGoalEdit } from '@/core/api/endpoints/goal'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { type AppThunk, useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { PendingOperation } from '@/core/store/types'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { isGoalTypeCustom } from './goalSlice'
import { useGoalsContext } from './goalsContext'

export function useGoalForm(goal: api.Goal | null, { types }: api.GoalStartPreset) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const { args, close } = useGoalsContext()
  const [amount, setAmount] = useState<number | null | undefined>(goal?.targetAmount ?? null)
  const goalTypeId = useAppSelector((state) => state.goal.selectedGoalTypeId)
  const ownWords = useAppSelector((state) => state.goal.selectedGoalDescription ?? '').trim()
  const progress = goal && args?.mode === 'edit' ? args.progress : 0
  const description = isGoalTypeCustom(goalTypeId) ? ownWords : ''
  const purpose = isGoalTypeCustom(goalTypeId) ? description : types.find(({ id }) => id === goalTypeId)?.name

  const send = (operation: AppThunk<PendingOperation>) =>
    run(async () => {
      if (isFulfilled(await dispatch(operation, showDialogOnError())) && navigation.isFocused()) close()
    })

  function askToDelete() {
    showAlert({
      title: t('goals:form.delete-title'),
      message: t('goals:form.delete-body'),
      actionButtons: [{ text: t('common:delete'), style: 'destructive', onPress: () => send(postGoalDelete()) }],
    })
  }

  return {
    amount,
    setAmount,
    progress,
    purpose,
    isBusy,
    isTooLow: !!amount && amount <= progress,
    canSave: !!amount && amount > progress && !!purpose,
    choosePurpose: () =>
      navigation.navigate('CustomGoalOptionsBottomSheet', {
        menuOptions: types.map(({ id, name }) => ({ value: id, label: name })),
      }),
    save: () =>
      send(postGoalEdit({ data: new api.GoalStartRequest({ targetAmount: amount ?? 0, description, goalTypeId }) })),
    askToDelete,
  }
}
