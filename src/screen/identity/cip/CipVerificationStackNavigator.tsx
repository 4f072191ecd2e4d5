import { useMemo } from 'react'
import { CipVerificationContext } from '@/core/identity/cipVerificationContext'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useIdVerificationScreen } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { useToast } from '@/core/ui/toast/useToast'
import { CipAddressSelectScreen } from './CipAddressSelectScreen'
import { CipFormScreen } from './CipFormScreen'

const Stack = createStackNavigator()

export function CipVerificationStackNavigator() {
  const { close, firstScreenOptions } = useModalStack()
  // Taken outside the stack, whose own toasts would leave with it.
  const { showToast } = useToast()
  const context = useMemo(
    () => ({
      complete(toast: string) {
        showToast(toast)
        close()
      },
    }),
    [close, showToast],
  )
  return (
    <CipVerificationContext value={context}>
      <Stack.Navigator>
        <Stack.Screen name="CipAddressSelect" component={CipAddressSelectScreen} options={firstScreenOptions} />
        <Stack.Screen name="CipForm" component={CipFormScreen} />
        {useIdVerificationScreen(Stack.Screen)}
      </Stack.Navigator>
    </CipVerificationContext>
  )
}
