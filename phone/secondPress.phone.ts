import { afterEach, expect, jest, test } from '@jest/globals'
import { fireEvent, screen } from '@testing-library/react-native'
import { Alert, Platform, StyleSheet } from 'react-native'
import type { TestInstance } from 'test-renderer'
import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import { openRoute, resetToRootScreen } from '@/core/navigation/openRoute'
import { presentAlert } from '@/platform/alert'
import { ANA, BEN, control, settled, startOver } from './support/app'

/** React Native leaves out a view that draws nothing and takes no presses, so such a view covers nothing. */
function coversAll({ props, children }: TestInstance) {
  const { position, top, bottom, left, right, backgroundColor } = StyleSheet.flatten(props.style) ?? {}
  const fills = position === 'absolute' && [top, bottom, left, right].every((edge) => edge === 0)
  const isNative = children.length > 0 || backgroundColor !== undefined || props.pointerEvents === 'box-only'
  return fills && isNative && !['none', 'box-none'].includes(props.pointerEvents)
}

/** Whether a finger reaches the element, or something that lies over the whole app. */
function isWithinReach(element: TestInstance): boolean {
  const { parent } = element
  if (!parent) return true
  const above = parent.children.slice(parent.children.indexOf(element) + 1)
  return !above.some((other) => typeof other !== 'string' && coversAll(other)) && isWithinReach(parent)
}

afterEach(() => void jest.useRealTimers())

test.each([
  ['a page has closed', 'EditProfile', () => navigationContainerRef.goBack()],
  ['a sheet has closed', 'DeleteAccountBottomSheet', () => navigationContainerRef.goBack()],
  ['a jump to Home', 'EditProfile', resetToRootScreen],
] as const)('right after %s, a second press reaches nothing, and then everything', async (_, route, leave) => {
  const isTabWithinReach = () => isWithinReach(screen.getByLabelText(/^Sell, tab/))
  await startOver(BEN)
  openRoute(route)
  await settled()
  jest.useFakeTimers()
  leave()
  await jest.advanceTimersByTimeAsync(400)
  expect(isTabWithinReach()).toBe(false)
  await jest.advanceTimersByTimeAsync(100)
  expect(isTabWithinReach()).toBe(true)
})

if (Platform.OS === 'android') {
  test('a second press beside the question that the first has opened leaves it there, and a later one closes it', async () => {
    let whenDismissed: (() => void) | undefined
    function pressBesideAlert() {
      const tell = whenDismissed
      whenDismissed = undefined
      tell?.()
    }
    const alert = jest.spyOn(Alert, 'alert').mockImplementation((_title, _message, _buttons, options) => {
      // The next alert takes the place of an open one, which counts as dismissed.
      pressBesideAlert()
      whenDismissed = options?.onDismiss
    })
    const { id: itemId } = await control<{ id: string }>('items/list', { seller: BEN, name: 'Teapot' })
    await startOver(ANA)
    openRoute('CheckoutStack', { type: 'buy-now', itemId, delivery: { kind: 'standard' } })
    const placeOrder = await screen.findByRole('button', { name: 'Place order', disabled: false })

    jest.useFakeTimers()
    await fireEvent.press(placeOrder)
    jest.advanceTimersByTime(300)
    pressBesideAlert()
    expect(alert).toHaveBeenCalledTimes(2)
    jest.advanceTimersByTime(500)
    pressBesideAlert()
    expect(alert).toHaveBeenCalledTimes(2)

    await fireEvent.press(placeOrder)
    presentAlert({ title: 'Something else', buttons: [], options: {} })
    expect(alert.mock.calls.map(([title]) => title)).toEqual([...Array(3).fill('Place your order?'), 'Something else'])
  })
}
