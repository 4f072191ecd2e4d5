import type { StackNavigationOptions } from '@react-navigation/stack'
import type { ScreenEntry } from '@/core/navigation/screens'
import { NavigationCloseButton } from '@/design'
import { mapEntries } from '@/util/values'
import { NotBuiltScreen, NotBuiltSheet } from './NotBuiltScreen'
import { plannedRoutes } from './plannedRoutes'

const modalOptions: StackNavigationOptions = {
  headerShown: true,
  headerLeft: ({ onPress }) => <NavigationCloseButton onPress={onPress} />,
}

export const plannedScreens = Object.values(
  mapEntries(
    plannedRoutes,
    (name, { place }): ScreenEntry => ({
      name,
      place,
      getComponent: () => (place === 'sheet' ? NotBuiltSheet : NotBuiltScreen),
      options: place === 'modal' ? modalOptions : undefined,
    }),
  ),
)
