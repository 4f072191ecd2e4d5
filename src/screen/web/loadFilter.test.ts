/*
 * Checks which handlers `filterLoad` calls, in which order, and whether it lets the request load.
 * The handlers, the verdict and the postponed frame all write into one list, so a call that comes
 * too early or too late fails its row.
 */
import { Platform } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { hasVendaroHost } from '@/core/web/hosts'
import { filterLoad, type LoadRequest } from './loadFilter'

const HERE = 'https://vendaro.example/tos'
const OTHER = 'https://vendaro.example/us/local'
const ITEM = 'https://vendaro.example/item/m1'
const OUTSIDE = 'https://outside.test/'

// `Platform` is one shared object that the rows change, so it is put back after each of them.
afterEach(() => {
  Object.assign(Platform, { OS: 'web' })
  vi.unstubAllGlobals()
})

// A form submission or a reload skips the host check but not the link steps before it: the reload
// of `ITEM` is handed to the universal links and loads all the same.
test.each<[string, LoadRequest, string[]]>([
  ['ios', { url: 'vendaro://app/review', navigationType: 'formsubmit', isTopFrame: false }, ['app link', 'refuse']],
  ['android', { url: HERE }, ['load']],
  ['android', { url: OTHER }, ['refuse', 'new address']],
  ['android', { url: ITEM }, ['universal link', 'refuse', 'new address']],
  ['android', { url: OUTSIDE, isTopFrame: false }, ['outside link', 'refuse']],
  ['ios', { url: OUTSIDE, navigationType: 'click', isTopFrame: true }, ['outside link', 'refuse']],
  ['ios', { url: OUTSIDE, navigationType: 'other', isTopFrame: true }, ['outside link', 'refuse']],
  ['ios', { url: OUTSIDE, navigationType: 'other', isTopFrame: false }, ['load']],
  ['ios', { url: OUTSIDE, navigationType: 'formsubmit', isTopFrame: true }, ['load']],
  ['ios', { url: ITEM, navigationType: 'reload', isTopFrame: true }, ['universal link', 'load']],
])('on %s, %o: %o', (OS, request, expected) => {
  Object.assign(Platform, { OS })
  // Frames are collected here and run only after the verdict is noted. If `filterLoad` passed on
  // the new address at once, `OTHER` would give "new address" before "refuse".
  const nextFrame: (() => void)[] = []
  vi.stubGlobal('requestAnimationFrame', (task: () => void) => nextFrame.push(task))
  const steps: string[] = []
  // A handler that gets another address than the requested one notes that address instead of its
  // name, which fails the row.
  const step = (name: string) => (url: string) => steps.push(url === request.url ? name : url)

  const loads = filterLoad(request, {
    address: HERE,
    isVendaroHost: hasVendaroHost,
    universalLinks: { canHandle: (url) => url === ITEM, handle: step('universal link') },
    onAppLink: step('app link'),
    onOutsideLink: step('outside link'),
    onNewAddress: step('new address'),
  })
  steps.push(loads ? 'load' : 'refuse')
  for (const task of nextFrame) task()

  expect(steps).toEqual(expected)
})
