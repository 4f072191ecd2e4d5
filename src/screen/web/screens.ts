/*
 * Registers the web stack as a modal whose component is fetched through a function.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { WebStackNavigator } from './WebStackNavigator'

export const webScreens: ScreenEntry[] = [{ name: 'WebStack', place: 'modal', getComponent: () => WebStackNavigator }]
