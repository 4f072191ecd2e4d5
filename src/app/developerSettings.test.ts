import { afterEach, expect, test, vi } from 'vitest'
import { createDefaultHeaders } from '@/core/api/headers'
import {
  switchSettings,
  textSettings,
  updateConnectLocalServerEnabled,
  updateLocalServerPort,
  updateMicroservicePrNumber,
} from '@/core/debug/debugOperations'
import { restoreDeveloperSettings } from '@/core/debug/restoreDeveloperSettings'
import { restoreAllExperimentOverrides, updateExperimentOverride } from '@/core/experiments/experimentOperations'
import { makeSelectHelpCenterUrl } from '@/core/web/webSelectors'
import { startTestApp, type TestApp } from './testApp'

const build = vi.hoisted(() => ({ isDev: true }))
vi.mock('@/platform/buildSettings', async (original) => ({
  ...(await original<object>()),
  get isDevEnvironment() {
    return build.isDev
  },
}))
afterEach(() => {
  build.isDev = true
})

async function changeEverything({ dispatch }: TestApp) {
  await dispatch(restoreDeveloperSettings())
  await Promise.all([
    ...Object.values(textSettings).map(({ update }) => dispatch(update('123'))),
    ...Object.values(switchSettings).map(({ update }) => dispatch(update(true))),
    dispatch(updateConnectLocalServerEnabled({ kind: 'hc', isChecked: true })),
    dispatch(updateLocalServerPort({ kind: 'hc', port: '8080' })),
    dispatch(updateMicroservicePrNumber({ headerName: 'X-PR-Search', prNumber: '7' })),
    dispatch(updateMicroservicePrNumber({ headerName: 'X-PR-Checkout', prNumber: '' })),
    dispatch(updateExperimentOverride({ name: 'app-referral-icon-test', override: 9 })),
  ])
}

async function startAgain(app: TestApp) {
  await app.restart()
  await Promise.all([app.dispatch(restoreDeveloperSettings()), app.dispatch(restoreAllExperimentOverrides())])
}

test('the developer’s settings hold over a restart and shape requests and links', async () => {
  const app = await startTestApp()
  await changeEverything(app)
  const before = app.getState().debug
  await startAgain(app)

  expect(app.getState().debug).toEqual(before)
  const headers = await createDefaultHeaders(app.getState())
  expect(headers).toMatchObject({ 'X-Vendaro-Endpoint': 'pr123', 'X-PR-Search': '7', Accept: 'application/json' })
  expect(headers).not.toHaveProperty('X-PR-Checkout')
  expect(makeSelectHelpCenterUrl()(app.getState())).toBe('http://localhost:8080/')
})

test('outside a development build nothing that the menu has stored counts', async () => {
  const app = await startTestApp()
  const untouched = app.getState()
  await changeEverything(app)
  await app.control.clearLogs()
  build.isDev = false
  await startAgain(app)

  expect(app.getState().debug).toEqual(untouched.debug)
  expect(app.getState().experiments.flags).toEqual(untouched.experiments.flags)
  expect(await app.control.requests({ path: '/v1/pr_redirection/*' })).toEqual([])
})
