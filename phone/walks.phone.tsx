import { expect, jest, test } from '@jest/globals'
import { fireEvent, screen, waitFor } from '@testing-library/react-native'
import { ActionSheetIOS, Alert, DeviceEventEmitter, Keyboard, Platform } from 'react-native'
import { store } from '@/app/store'
import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import { openRoute, resetToRootScreen } from '@/core/navigation/openRoute'
import { hookGlobalException } from '@/core/store/systemOperations'
import { api } from '@/schema/api'
import { pages, slugOf } from '@/screen/gallery/pages'
import { ANA, BEN, control, currentRoute, press, settled, startOver } from './support/app'

const TEAPOT = 'Hand-painted teapot'
const listTeapot = async (name = TEAPOT) => (await control<{ id: string }>('items/list', { seller: BEN, name })).id

test.each(pages.map(({ title }) => title))('the gallery draws "%s"', async (title) => {
  await startOver(ANA)
  openRoute('GalleryStack', { screen: 'GalleryPage', params: { slug: slugOf(title) } })
  await settled()
  expect(currentRoute()?.name).toBe('GalleryPage')
})

test('a visitor searches, opens an item, likes it and signs in for that', async () => {
  const id = await listTeapot()
  await startOver()
  const field = await screen.findByLabelText('Search for anything')
  await fireEvent(field, 'focus')
  await fireEvent.changeText(field, 'hand-painted teapot')
  await fireEvent(field, 'submitEditing', { nativeEvent: { text: 'hand-painted teapot' } })
  await press(await screen.findByLabelText(new RegExp(TEAPOT)))
  expect(currentRoute()).toMatchObject({ name: 'ItemDetail', params: { itemId: id } })

  await press(screen.getAllByRole('button', { name: /^Like/ })[0])
  await press(screen.getByTestId('signInTopScreen.loginButton'))
  await fireEvent.changeText(screen.getByTestId('loginScreen.emailField'), ANA)
  await fireEvent.changeText(screen.getByTestId('loginScreen.passwordField'), 'sample-pass')
  await press(screen.getByTestId('loginScreen.loginButton'))
  await screen.findAllByRole('button', { name: /^Unlike/ })
  expect(await control('requests', { path: `/v1/item/${id}/like` })).toHaveLength(1)
})

test('who searches before Home’s tabs have arrived keeps the keyboard', async () => {
  const homeTab = { name: 'Liked items', includeHiddenElements: true }
  await startOver(ANA)
  await control('faults', { kind: 'hold', path: '/v1/home/tabs' })
  resetToRootScreen()
  await waitFor(() => expect(screen.queryByRole('tab', homeTab)).toBeNull())
  await fireEvent(await screen.findByLabelText('Search for anything'), 'focus')
  const dismiss = jest.spyOn(Keyboard, 'dismiss')
  await control('faults/clear')
  await screen.findByRole('tab', homeTab)
  await settled()
  expect(dismiss).not.toHaveBeenCalled()
})

test('a seller deletes an item through the menu and the system’s alert', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {})
  jest
    .spyOn(ActionSheetIOS, 'showActionSheetWithOptions')
    .mockImplementation(
      ({ options }, choose) => void setTimeout(() => choose(options.findIndex((o) => /^Delete/.test(o)))),
    )
  const itemId = await listTeapot('Chipped milk jug')
  await startOver(BEN)
  openRoute('ItemDetail', { itemId })
  await press(await screen.findByLabelText('More options'))
  if (Platform.OS === 'android') await press(await screen.findByRole('menuitem', { name: /^Delete/ }))

  await waitFor(() => expect(alert).toHaveBeenCalledTimes(1))
  alert.mock.lastCall?.[2]?.find(({ style }) => style !== 'cancel')?.onPress?.()
  await settled()
  expect(await control('items/find', { keyword: 'Chipped milk jug', status: 'ON_SALE' })).toEqual([])
})

const openModals = () => navigationContainerRef.getRootState()?.routes.map(({ name }) => name)

test('new terms that lie below a checkout come above it when they stop the order, and lead back to it', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {})
  const itemId = await listTeapot()
  await startOver(ANA)
  await control('users/demand', { email: ANA, demand: 'USER_AGREEMENT_CONSENT_REQUIRED' })
  openRoute('Balance')
  await settled()
  openRoute('CheckoutStack', { type: 'buy-now', itemId, delivery: { kind: 'standard' } })
  await press(await screen.findByRole('button', { name: 'Place order', disabled: false }))
  expect(openModals()).toEqual(['Tab', 'UserAgreementConsent', 'CheckoutStack'])
  alert.mock.lastCall?.[2]?.at(-1)?.onPress?.()
  await settled()
  expect(openModals()?.at(-1)).toBe('UserAgreementConsent')
  await press(await screen.findByRole('button', { name: 'Agree and continue' }))
  expect(openModals()).toEqual(['Tab', 'CheckoutStack'])
})

const CONSENT = 'USER_AGREEMENT_CONSENT_REQUIRED'
const signUp = () => openRoute('SignIn', { screen: 'SignUpConfirm', params: { type: 'apple' } })
const listing = () => openRoute('ListingStack', { mode: 'new' })

test.each<[string, (() => void)[], (keyof typeof api.Error.Code)[], string[]]>([
  ['a suspension', [], ['USER_SUSPENDED', 'ID_VERIFICATION_FAILED'], ['UserSuspended']],
  [
    'a form',
    [],
    ['DOWN_FOR_MAINTENANCE', 'KYC_REQUIRED', 'DOWN_FOR_MAINTENANCE'],
    ['Maintenance', 'CipVerification', 'Maintenance'],
  ],
  ['a sign-up, which asks for the consent itself', [signUp], [CONSENT], ['SignIn']],
  ['a listing above a sign-up', [signUp, listing], [CONSENT], ['SignIn', 'ListingStack', 'UserAgreementConsent']],
])('a refusal over %s opens the notice that is needed', async (_, pages, codes, modals) => {
  await startOver(ANA)
  for (const open of pages) {
    open()
    await settled()
  }
  for (const code of codes) {
    const userAgreementConsentModal = new api.UserAgreementConsentModal()
    store.dispatch(hookGlobalException(new api.Error({ code: api.Error.Code[code], userAgreementConsentModal })))
    await settled()
  }
  expect(openModals()).toEqual(['Tab', ...modals])
})

if (Platform.OS === 'android') {
  test('the back key closes a sheet, then a modal, then a screen', async () => {
    await startOver()
    openRoute('ItemDetail', { itemId: await listTeapot('Tin watering can') })
    await settled()
    openRoute('SignIn')
    await settled()
    openRoute('GallerySheet', { kind: 'options', onDismiss() {} })
    await settled()

    for (const below of ['SignInTop', 'ItemDetail', 'ForYou']) {
      DeviceEventEmitter.emit('hardwareBackPress')
      await waitFor(() => expect(currentRoute()?.name).toBe(below))
      await settled()
    }
  })
}
