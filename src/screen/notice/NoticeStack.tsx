import type { StackNavigationOptions } from '@react-navigation/stack'
import { type ComponentType, useMemo } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import type { RouteName } from '@/core/navigation/routes'
import { screenTitle } from '@/core/navigation/screenTitle'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useModalStack } from '@/core/navigation/useModalStack'
import type { NoticeContext } from './noticeContexts'

type Props<Name extends RouteName> = {
  name: Name
  context: NoticeContext<Name>
  screen: ComponentType
  /** In place of the close button. */
  options?: StackNavigationOptions
}

const Stack = createStackNavigator()

/** A modal of one screen, which gets the modal's parameters through `context`. */
export function NoticeStack<Name extends RouteName>({ name, context: Context, screen, options }: Props<Name>) {
  const args = useAppRouteParams(name)
  const value = useMemo(() => ({ args }), [args])
  const { firstScreenOptions } = useModalStack()
  return (
    <Context value={value}>
      <Stack.Navigator>
        <Stack.Screen
          name="Notice"
          component={screen}
          options={{ title: screenTitle(name), ...(options ?? firstScreenOptions) }}
        />
      </Stack.Navigator>
    </Context>
  )
}
