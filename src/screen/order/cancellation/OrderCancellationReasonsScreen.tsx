/*
 * Shows the cancellation reasons passed in the route params as radio rows and hands the chosen
 * reason, whole, to `useOnCancelReasonAction`, which decides what happens next. The choice is kept
 * as an id and looked up in `reasons` on each render, so submit stays disabled until a row is
 * pressed. `onDone` is the way out in two cases: when the reason's action ends without a
 * confirmation screen, and when the order's state changes while this screen is focused.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { RadioRow } from '@/core/ui/RadioRow'
import { Text, TextButton, useGrids } from '@/design'
import { selectIsOrderBlocked } from '../orderStatusSlice'
import { useLeaveWhenMovedOn } from './useLeaveWhenMovedOn'
import { useOnCancelReasonAction } from './useOnCancelReasonAction'

export function OrderCancellationReasonsScreen({ onDone }: { onDone: () => void }) {
  const { itemId, reasons } = useAppRouteParams('OrderCancellationReasons')
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { margin } = useGrids()
  const isBlocked = useAppSelector((state) => selectIsOrderBlocked(state, itemId))
  // The focus check matters because this callback may run after a request: if the user has left by
  // then, `onDone` must not close whatever is in front.
  const onCancelReasonAction = useOnCancelReasonAction(() => navigation.isFocused() && onDone())
  const [chosenId, setChosenId] = useState<string>()
  const chosen = reasons.find(({ id }) => id === chosenId)
  useLeaveWhenMovedOn(onDone)

  // Submit checks `chosen` again although the button is disabled without it, which also narrows
  // the type for the call.
  const footer = (
    <>
      <TextButton
        kind="filledPrimary"
        title={t('common:submit')}
        disabled={!chosen}
        onPress={() => chosen && onCancelReasonAction(chosen)}
      />
      <TextButton
        kind="text"
        title={t('common:go-back')}
        onPress={() => navigation.isFocused() && navigation.goBack()}
      />
    </>
  )

  return (
    <FormScreen isBusy={isBlocked} footer={footer}>
      <Text typography="h1" accessibilityRole="header">
        {t('order-status:select-reason')}
      </Text>
      <View accessibilityRole="radiogroup" style={{ marginHorizontal: -margin }}>
        {reasons.map(({ id, name }) => (
          <RadioRow key={id} isSelected={id === chosenId} onPress={() => setChosenId(id)}>
            <Text typography="p2">{name}</Text>
          </RadioRow>
        ))}
      </View>
    </FormScreen>
  )
}
