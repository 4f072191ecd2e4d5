/*
 * Checks how addresses are sorted, logged and rewritten, each rule as a table of inputs and
 * results. The functions are called directly, with hasVendaroHost as the host test, so no store or
 * hook takes part. The log reporter is state shared by the tests, which is why it is cleared after
 * each one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { buildSettings } from '@/platform/buildSettings'
import { setLogReporter } from '@/util/logger'
import { hasVendaroHost, isAppProtocol, replacePreviewHost } from './hosts'
import { placeOfPage } from './placeOfPage'

afterEach(() => setLogReporter(undefined))

// Port 443 is the default of https and vanishes in parsing, while 8443 stays part of the host and
// fails. Browser-only prefixes count from the start of the path and need their closing slash where
// they have one: '/shipping/label' stays in the app, but '/us/locality' matches '/us/local'.
test.each([
  ['https://vendaro.example/tos', 'app'],
  ['http://a.b.VENDARO.example/', 'app'],
  ['https://vendaro.example:443/', 'app'],
  ['https://vendaro.example/help/shipping/label/', 'app'],
  ['https://vendaro.example/shipping/label', 'app'],
  ['https://vendaro.example/shipping/label/m1', 'browser'],
  ['https://vendaro.example/us/shipping/dropoff/', 'browser'],
  ['https://vendaro.example/us/locality', 'browser'],
  ['https://vendaro.example:8443/', 'browser'],
  ['https://notvendaro.example/', 'browser'],
  ['https://vendaro.example.evil.test/', 'browser'],
  ['https://vendaro.example@evil.test/', 'browser'],
  ['http://localhost:4000/', 'browser'],
])('in a release build %s opens in the %s', (url, place) => {
  expect(placeOfPage(url, hasVendaroHost)).toBe(place)
})

test.each([
  ['', 'error', "Can't construct URL: "],
  ['/tos', 'error', "Can't construct URL: /tos"],
  ['tel:5550100', 'warn', 'Invalid URL with protocol: tel:'],
  ['javascript://vendaro.example/%0Aalert(1)', 'warn', 'Invalid URL with protocol: javascript:'],
])('"%s" opens nothing and is logged', (url, level, message) => {
  const report = vi.fn()
  setLogReporter(report)
  expect(placeOfPage(url, hasVendaroHost)).toBeUndefined()
  // The outer array holds one call, so a second report would fail the test.
  expect(report.mock.calls).toMatchObject([[{ level, message }]])
})

test.each([
  ['zoduraruro://app/sell', true],
  ['VENDARO://app/sell', true],
  ['https://vendaro.example/', false],
  ['vendaro', false],
])('%s has an app scheme: %s', (url, expected) => {
  expect(isAppProtocol(url)).toBe(expected)
})

const { WEB_PREVIEW_HOST: web, HELP_CENTER_PREVIEW_HOST: help } = buildSettings

// Undefined means unchanged. String.replace would expand the '$&' in a replacement string, so this
// row shows that the rest comes through literally.
test.each([
  [`https://${help}/article/1?a=$&#b`, 'https://own.test/help/article/1?a=$&#b'],
  [`https://${web}/tos`, 'https://own.test/tos'],
  [`http://${web}/tos`, undefined],
  [`https://${web.toUpperCase()}/tos`, undefined],
  [`https://other.test/?next=https://${web}/`, undefined],
])('the preview address %s becomes %s', (url, rewritten) => {
  const bases = { webUrl: 'https://own.test/', helpCenterUrl: 'https://own.test/help/' }
  expect(replacePreviewHost(url, bases)).toBe(rewritten ?? url)
})
