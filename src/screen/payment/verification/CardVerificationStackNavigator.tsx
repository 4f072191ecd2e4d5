/*
 * Hosts the two steps of card verification in one modal stack. The screens share a context whose
 * complete function closes that stack, so a step can end the whole flow.
 */
import { useMemo } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useModalStack } from '@/core/navigation/useModalStack'
import { CardVerificationContext } from '@/core/payment/paymentContexts'
import { CardVerificationPromptScreen } from './CardVerificationPromptScreen'
import { CardVerificationUpdateScreen } from './CardVerificationUpdateScreen'

const Stack = createStackNavigator()

export function CardVerificationStackNavigator() {
  const { close, firstScreenOptions } = useModalStack()
  // The object stays the same as long as close does, which spares the context's consumers needless
  // renders.
  const context = useMemo(() => ({ complete: close }), [close])
  // Both screens get the first-screen options, because the route allows the stack to open at
  // either.
  return (
    <CardVerificationContext value={context}>
      <Stack.Navigator screenOptions={firstScreenOptions}>
        <Stack.Screen name="CardVerificationPrompt" component={CardVerificationPromptScreen} />
        <Stack.Screen name="CardVerificationUpdate" component={CardVerificationUpdateScreen} />
      </Stack.Navigator>
    </CardVerificationContext>
  )
}
