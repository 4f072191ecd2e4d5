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
  /** A function, so that the screen's code first runs when it opens and not at the app's start. */
  getComponent: () => ComponentType
  options?: StackNavigationOptions
}
