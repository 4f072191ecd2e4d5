import type { StackNavigationOptions } from '@react-navigation/stack'
import type { ComponentType } from 'react'
import type { RouteName, TabName } from './routes'

/**
 * Where a route stands: in every stack that shows the common screens, over the whole app as a modal or a sheet,
 * or in the stack of one tab.
 */
export type ScreenPlace = 'common' | 'modal' | 'sheet' | TabName

export type ScreenEntry = {
  name: RouteName
  place: ScreenPlace
  component: ComponentType
  options?: StackNavigationOptions
}
