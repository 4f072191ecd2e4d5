import { useMemo } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useIdVerificationScreen } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { useToast } from '@/core/ui/toast/useToast'
import { AddressEditScreen } from './AddressEditScreen'
import { AddressEditVerificationScreen } from './AddressEditVerificationScreen'
import { AddressEditContext } from './addressEditContext'

const Stack = createStackNavigator()

export function AddressEditStackNavigator() {
  const params = useAppRouteParams('AddressEditStack')
  const { close, firstScreenOptions } = useModalStack()
  const { showToast } = useToast()

  const context = useMemo(() => {
    function complete(toast?: string) {
      close()
      showToast(toast)
    }
    return { args: params ?? {}, complete }
  }, [params, close, showToast])

  return (
    <AddressEditContext value={context}>
      <Stack.Navigator>
        <Stack.Screen name="AddressEdit" component={AddressEditScreen} options={firstScreenOptions} />
        <Stack.Screen name="AddressEditVerification" component={AddressEditVerificationScreen} />
        {useIdVerificationScreen(Stack.Screen)}
      </Stack.Navigator>
    </AddressEditContext>
  )
}
