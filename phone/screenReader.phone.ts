import { expect, jest, test } from '@jest/globals'
import { fireEvent, screen } from '@testing-library/react-native'
import { AccessibilityInfo, Platform } from 'react-native'
import { openRoute } from '@/core/navigation/openRoute'
import { localSale } from './routeParams'
import { ANA, currentRoute, doubleTap, settled, startOver } from './support/app'

const tap = async (name: string | RegExp) => doubleTap(screen.getByRole('button', { name }))

test('a seller who can’t see is told of the driver’s terms, agrees to them and books a pickup', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions')
  await startOver(ANA)
  openRoute('LocalScheduler', await localSale())
  await settled()
  await tap('Next')
  for (const _step of ['time', 'size']) {
    await doubleTap(screen.getAllByRole('radio')[0])
    await tap('Next')
  }
  await tap(/^Meet me at the door/)
  await tap('Confirm pickup')
  const error = 'Agree to these terms to continue.'
  if (Platform.OS === 'ios') expect(announce).toHaveBeenCalledWith(error, { queue: true })
  else expect(screen.getByText(error).props.accessibilityLiveRegion).toBe('polite')

  await doubleTap(screen.getByRole('checkbox', { name: 'I agree to the Swiftlane terms' }))
  await tap('Confirm pickup')
  expect(currentRoute()?.name).toBe('LocalSchedulerConfirmation')
})

test('a second wrong code is told like the first', async () => {
  const email = 'code@example.com'
  await startOver()
  openRoute('SignIn', { screen: 'SmsMFAVerify', params: { email, password: 'sample-pass', message: email } })
  await fireEvent.changeText(await screen.findByLabelText('Verification code'), '000000')
  await tap('Next')
  screen.getByRole('alert')
  // Only what appears is announced, so the first error has to go.
  await fireEvent.press(screen.getByRole('button', { name: 'Next' }))
  expect(screen.queryByRole('alert')).toBeNull()
  await screen.findByRole('alert')
})
