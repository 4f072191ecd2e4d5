import { useMemo } from 'react'
import { CipVerificationContext } from '@/core/identity/cipVerificationContext'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useModalStack } from '@/core/navigation/useModalStack'
import type { api } from '@/schema/api'
import { NotBuiltScreen } from './NotBuiltScreen'

declare module '@/core/navigation/routes' {
  interface Routes {
    CipVerification: undefined
    CipAddressSelect: undefined
    CipForm: { address?: api.DeliverAddress }
  }
}

const Stack = createStackNavigator()

export function CipVerificationStackNavigator() {
  const { close, firstScreenOptions } = useModalStack()
  const context = useMemo(() => ({ complete: close }), [close])
  return (
    <CipVerificationContext value={context}>
      <Stack.Navigator>
        <Stack.Screen name="CipAddressSelect" component={NotBuiltScreen} options={firstScreenOptions} />
        <Stack.Screen name="CipForm" component={NotBuiltScreen} />
      </Stack.Navigator>
    </CipVerificationContext>
  )
}
