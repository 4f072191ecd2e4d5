import { expect, test } from '@jest/globals'
import { CommonActions, type NavigationState } from '@react-navigation/native'
import { screensIn } from '@/app/navigation/screens'
import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import { dispatchOpening, isRouteOpen } from '@/core/navigation/openRoute'
import type { RouteName } from '@/core/navigation/routes'
import { PARAMS, USERS } from './routeParams'
import { ANA, settled, startOver } from './support/app'
import { takeFaults } from './support/faults'

const PLACES = ['common', 'modal', 'sheet', 'HomeTab', 'LikesTab', 'SellTab', 'InboxTab', 'ProfileTab'] as const
const namesIn = (place: (typeof PLACES)[number]) => screensIn(place).map(({ name }) => name)
const COMMON: string[] = namesIn('common')

/** The navigator that the open route of this name holds, if any. */
function navigatorOf(name: string, state = navigationContainerRef.getRootState()): NavigationState | undefined {
  for (const route of state?.routes ?? []) {
    const inner = route.state as NavigationState | undefined
    const found = route.name === name ? inner : inner && navigatorOf(name, inner)
    if (found) return found
  }
  return undefined
}

test.each(PLACES.flatMap(namesIn))('%s opens, with the screens of its navigator', async (name) => {
  await startOver(name in USERS ? USERS[name] : ANA)
  dispatchOpening({ type: 'NAVIGATE', name, params: await PARAMS[name]?.() })
  // Asked at once as well: a screen that finds nothing to do leaves by itself.
  const didOpen = isRouteOpen(name)
  await settled()
  expect({ name, isOpen: didOpen || isRouteOpen(name), faults: takeFaults() }).toEqual({
    name,
    isOpen: true,
    faults: [],
  })

  const { key: target, routeNames = [] } = navigatorOf(name) ?? {}
  const faults = []
  for (const inner of routeNames.filter((inner) => !COMMON.includes(inner))) {
    const params = await PARAMS[inner as RouteName]?.()
    navigationContainerRef.dispatch({ ...CommonActions.navigate(inner, params, { merge: true }), target })
    await settled()
    faults.push(...takeFaults().map((fault) => `${inner}: ${fault}`))
  }
  expect(faults).toEqual([])
})
