import type { StackNavigationOptions } from '@react-navigation/stack'
import type { ScreenEntry } from '@/core/navigation/screens'
import { CloseButton } from '@/design'
import { mapEntries } from '@/util/values'
import { NotBuiltScreen } from './NotBuiltScreen'
import { plannedRoutes } from './plannedRoutes'

const modalOptions: StackNavigationOptions = {
  headerShown: true,
  headerLeft: ({ onPress }) => <CloseButton onPress={onPress} />,
}

export const plannedScreens = Object.values(
  mapEntries(
    plannedRoutes,
    (name, { place }): ScreenEntry => ({
      name,
      place,
      component: NotBuiltScreen,
      options: place === 'modal' || place === 'sheet' ? modalOptions : undefined,
    }),
  ),
)
