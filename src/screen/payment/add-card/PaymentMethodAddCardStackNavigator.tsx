/*
 * Hosts the add-card form and the common screens in one modal stack and shares a context with
 * them. The context carries the card type, the chosen address id with its setter, and the function
 * that ends the flow.
 */
import { useMemo, useState } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useCommonScreens } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { PaymentMethodAddCardContext } from '@/core/payment/paymentContexts'
import { PaymentMethodAddCardScreen } from './PaymentMethodAddCardScreen'

const Stack = createStackNavigator()

export function PaymentMethodAddCardStackNavigator() {
  const { type, addCardComplete } = useAppRouteParams('PaymentMethodAddCard')
  const { close, firstScreenOptions } = useModalStack()
  const commonScreens = useCommonScreens(Stack.Screen)
  // Kept above the screens, so that a choice made on one of them reaches the form on another. It
  // is undefined until an address is chosen.
  const [addressId, setAddressId] = useState<number>()

  // Memoized so that a render of this navigator alone does not give the context's consumers a new
  // value.
  const context = useMemo(() => {
    function complete() {
      // Closing comes first; the callback must wait for it, since it may itself navigate.
      close()
      if (type === 'checkout' && addCardComplete) runAfterNavigation(addCardComplete)
    }
    return { type, addressId, setAddressId, complete }
  }, [type, addressId, addCardComplete, close])

  return (
    <PaymentMethodAddCardContext value={context}>
      <Stack.Navigator>
        <Stack.Screen
          name="PaymentMethodAddCardForm"
          component={PaymentMethodAddCardScreen}
          options={firstScreenOptions}
        />
        {commonScreens}
      </Stack.Navigator>
    </PaymentMethodAddCardContext>
  )
}
