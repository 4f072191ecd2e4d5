import { CommonActions, type NavigationAction, StackActions, StackRouter } from '@react-navigation/routers'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { deferred } from '@/util/deferred'
import { runAfterInteractions } from '@/util/interactions'
import { bypassSheet, sheetGuardRouter, sheetNavigationGuard } from './sheetGuard'

const routeNames = ['Tab', 'Modal', 'Sheet', 'Notice']
const options = { routeNames, routeParamList: { Tab: undefined }, routeGetIdList: {} }
const { goBack, navigate, reset, setParams } = CommonActions

beforeEach(() => void vi.useFakeTimers())
afterEach(async () => {
  await vi.runAllTimersAsync()
  vi.useRealTimers()
})

function openSheet() {
  const plain = StackRouter({})
  const router = { ...plain, ...sheetGuardRouter(plain) }
  const routes = [
    { name: 'Tab', key: 'tab' },
    { name: 'Modal', key: 'modal' },
    { name: 'Sheet', key: 'sheet', params: { id: [1] } },
  ]
  let state = router.getRehydratedState({ routes }, options)
  const slide = deferred()
  const slideOut = vi.fn(() => slide.promise)
  const onDismiss = vi.fn()

  function dispatch(action: NavigationAction) {
    const next = router.getStateForAction(state, action as Parameters<typeof router.getStateForAction>[1], options)
    if (next) state = router.getRehydratedState(next, options)
  }

  const guard = sheetNavigationGuard({ routeKey: 'sheet', slideOut, dispatch, onDismiss, onClosingChange() {} })
  onTestFinished(guard.release)
  return {
    ...guard,
    dispatch,
    slideOut,
    onDismiss,
    names: () => state.routes.map((route) => route.name).join(' '),
    canGoBack: () => router.getStateForAction(state, goBack(), { ...options, routeParamList: {} }) !== null,
    focusTab() {
      state = router.getStateForRouteFocus(state, 'tab')
    },
    async endSlide() {
      slide.resolve()
      await vi.advanceTimersByTimeAsync(50)
    },
  }
}

test.each([
  ['back', goBack(), 'Tab Modal'],
  ['pop', StackActions.pop(2), 'Tab'],
  ['pop to', StackActions.popTo('Tab'), 'Tab'],
  ['reset', reset({ routes: [{ name: 'Notice' }] }), 'Notice'],
  ['replace', StackActions.replace('Notice'), 'Tab Modal Notice'],
  ['navigate', navigate('Notice'), 'Tab Modal Notice'],
  ['push', StackActions.push('Notice'), 'Tab Modal Notice'],
  ['navigate to the sheet with other parameters', navigate('Sheet', { id: [2] }), 'Tab Modal Sheet'],
])('%s waits for the sheet, happens once and leaves no closed sheet behind', async (_, action, names) => {
  const sheet = openSheet()
  const seen: string[] = []
  sheet.dispatch(action)
  sheet.dispatch(goBack())
  runAfterInteractions(() => seen.push(sheet.names()))
  await vi.advanceTimersByTimeAsync(300)
  expect([sheet.names(), seen]).toEqual(['Tab Modal Sheet', []])

  await sheet.endSlide()
  expect(seen).toEqual([names])
  expect(sheet.slideOut).toHaveBeenCalledOnce()
  expect(sheet.onDismiss).toHaveBeenCalledOnce()
})

test.each([
  ['new parameters', setParams({ id: [2] })],
  ['a way to the sheet itself', navigate('Sheet', { id: [1] })],
  ['a route this stack does not know', navigate('Elsewhere')],
  ['a route stacked on it', bypassSheet(navigate('Notice'))],
])('the sheet stays open for %s', (_, action) => {
  const sheet = openSheet()
  expect(sheet.canGoBack()).toBe(true)
  sheet.dispatch(action)
  expect(sheet.slideOut).not.toHaveBeenCalled()
  expect(sheet.names()).toContain('Tab Modal Sheet')
})

test('a stack below that takes the focus waits for the sheet too', async () => {
  const sheet = openSheet()
  sheet.focusTab()
  expect(sheet.names()).toBe('Tab Modal Sheet')
  await sheet.endSlide()
  expect(sheet.names()).toBe('Tab')
})

test('a notice passes a closing sheet and is not popped by the held back action', async () => {
  const sheet = openSheet()
  sheet.dispatch(goBack())
  sheet.dispatch(bypassSheet(navigate('Notice')))
  await sheet.endSlide()
  expect(sheet.names()).toBe('Tab Modal Notice')
})

test('of two sheets on each other, a link closes only the upper one', async () => {
  const sheet = openSheet()
  const slideOut = vi.fn(() => Promise.resolve())
  const { dispatch, onDismiss } = sheet
  const lower = sheetNavigationGuard({ routeKey: 'modal', slideOut, dispatch, onDismiss, onClosingChange() {} })
  onTestFinished(lower.release)
  sheet.dispatch(navigate('Notice'))
  await sheet.endSlide()
  expect(sheet.names()).toBe('Tab Modal Notice')
  expect(slideOut).not.toHaveBeenCalled()
})

test('a held action is dropped with its sheet', async () => {
  const sheet = openSheet()
  sheet.dispatch(navigate('Notice'))
  sheet.dispatch(bypassSheet(reset({ routes: [{ name: 'Tab' }] })))
  sheet.release()
  await sheet.endSlide()
  expect(sheet.names()).toBe('Tab')
  expect(sheet.onDismiss).not.toHaveBeenCalled()
})

test('closed by the user and by a back action at once, only the sheet goes', async () => {
  const sheet = openSheet()
  void sheet.close('BACKDROP')
  void sheet.close('DRAG')
  sheet.dispatch(goBack())
  await sheet.endSlide()
  expect(sheet.names()).toBe('Tab Modal')
  expect(sheet.onDismiss).toHaveBeenCalledOnce()
})

test('a close that takes too long drops its action, and the guard is armed again', async () => {
  const sheet = openSheet()
  sheet.dispatch(navigate('Notice'))
  await vi.advanceTimersByTimeAsync(2000)
  sheet.dispatch(goBack())
  expect(sheet.names()).toBe('Tab Modal Sheet')
  await sheet.endSlide()
  expect(sheet.names()).toBe('Tab Modal')
  expect(sheet.onDismiss).toHaveBeenCalledOnce()
})
