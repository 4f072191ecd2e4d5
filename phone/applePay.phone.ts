import { expect, jest, test } from '@jest/globals'
import { screen } from '@testing-library/react-native'
import { Alert, Platform } from 'react-native'
import { openRoute } from '@/core/navigation/openRoute'
import { standInControl } from '@/platform/stand-in/control'
import { api } from '@/schema/api'
import { BEN, control, press, settled, startOver } from './support/app'
import { takeFaults } from './support/faults'

const NEWCOMER = 'new@example.com'

async function checkOut() {
  const { id: itemId } = await control<{ id: string }>('items/list', { seller: BEN, name: 'Brass lamp' })
  await startOver(NEWCOMER)
  openRoute('CheckoutStack', { type: 'buy-now', itemId, delivery: { kind: 'standard' } })
  await settled()
}

if (Platform.OS === 'ios') {
  test('a buyer without address or card pays with Apple Pay, after a cancelled and two failed tries', async () => {
    const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {})
    const orders = () => control<object[]>('orders', { buyer: NEWCOMER })
    const pay = async () => press(await screen.findByRole('button', { name: 'Buy with Apple Pay' }))
    async function payThen(answer: string) {
      await pay()
      alert.mock.lastCall?.[2]?.find(({ text }) => text === answer)?.onPress?.()
      await settled()
    }
    async function dismiss(message: RegExp) {
      await screen.findByText(message)
      await press(screen.getByRole('button', { name: 'OK' }))
    }

    standInControl.set('applePay.getAvailability', 'hang')
    await checkOut()
    await screen.findByText('Add a way to pay')
    standInControl.set('applePay.getAvailability', 'succeed')
    await checkOut()
    await payThen('Cancel')
    await payThen('Fail')
    await dismiss(/We couldn't reach our payment service/)
    expect(takeFaults()).toEqual([expect.stringContaining('Apple Pay isn’t available')])
    standInControl.set('applePay.chooseAddress', { answer: { city: 'Portland' } })
    await payThen('Approve')
    await dismiss(/Please add a street/)
    expect(await orders()).toEqual([])

    standInControl.set('applePay.chooseAddress', 'succeed')
    await payThen('Approve')
    await screen.findByText('Your order is placed')
    expect(await orders()).toMatchObject([
      { method: { type: api.PaymentMethod.Method.APPLE_PAY }, address: { address1: '12 Harbor Lane' } },
    ])
  })
} else {
  test('a buyer without a card is not offered Apple Pay', async () => {
    await checkOut()
    await screen.findByText('Add a way to pay')
    expect(screen.queryByText('Buy with Apple Pay')).toBeNull()
  })
}
