/*
 * Runs the experiment thunks, slice and selector together in a full store, with standInControl
 * setting the answer to the flag request. The tests follow variants through fetches, a restart and
 * a sign-out, and check that 0 counts as a value and not as a gap.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createStore } from '@/app/createStore'
import { checkIsRewardsTargetedUser } from '@/core/api/endpoints/rewards'
import { logout } from '@/core/store/authOperations'
import { type Setting, standInControl } from '@/platform/stand-in/control'
import { api } from '@/schema/api'
import {
  clearAllExperimentOverrides,
  fetchAllFeatureFlags,
  removeExperimentOverride,
  restoreAllExperimentOverrides,
  updateExperimentOverride,
} from './experimentOperations'
import { selectExperimentVariant } from './experimentSelectors'
import { experimentSlice } from './experimentSlice'
import type { ExperimentName } from './flags'

// isDevEnvironment is used as a plain value, so the stub has to run before the imports load;
// otherwise restoring overrides could give undefined.
vi.hoisted(() => vi.stubEnv('EXPO_PUBLIC_ENVIRONMENT', 'dev'))

/**
 * Each launch makes a new store but shares localStorage with the one before, which is how a test
 * restarts the app.
 */
function launch() {
  const { dispatch, getState } = createStore()
  return {
    dispatch,
    getState,
    variants: (...names: ExperimentName[]) => names.map((name) => selectExperimentVariant(getState(), name)),
    fetch(setting: Setting) {
      standInControl.set('flags.allFeatureFlags', setting)
      return dispatch(fetchAllFeatureFlags())
    },
  }
}

afterEach(() => localStorage.clear())

test('an assigned variant, also 0, stays until the flags are initialized anew', async () => {
  const app = launch()
  const variants = () => app.variants('cents', 'app-long-press', 'app-home-banner')
  await app.fetch('fail')
  expect(variants()).toEqual([0, 0, 0])

  await app.fetch({ answer: { cents: 2, 'app-long-press': 0, unknown: 2 } })
  // cents and app-long-press were assigned 2 and 0 and keep them; app-home-banner had nothing yet,
  // so it takes 3.
  await app.fetch({ answer: { cents: 1, 'app-long-press': 2, 'app-home-banner': 3 } })
  expect(variants()).toEqual([2, 0, 3])

  app.dispatch(experimentSlice.actions.initialize())
  expect(variants()).toEqual([2, 0, 3])
  // All flags are open again, so app-home-banner, missing from this answer, loses its 3 and falls
  // back to 0.
  await app.fetch({ answer: { cents: 1, 'app-long-press': 2 } })
  expect(variants()).toEqual([1, 2, 0])
})

test('an override, also 0, beats the assigned variant and outlives a restart until it is removed', async () => {
  const first = launch()
  // The changes start together, so each must build on the one before: a lost write would show
  // after the restart.
  await Promise.all([
    first.dispatch(updateExperimentOverride({ name: 'cents', override: 0 })),
    first.dispatch(updateExperimentOverride({ name: 'app-long-press', override: 3 })),
    first.dispatch(updateExperimentOverride({ name: 'app-home-banner', override: 4 })),
    first.dispatch(removeExperimentOverride('app-home-banner')),
  ])

  const app = launch()
  await app.fetch({ answer: { cents: 2, 'app-home-banner': 2 } })
  // cents gets its stored 0 over the fetched 2, while app-home-banner, its override removed, keeps
  // the fetched 2.
  await app.dispatch(restoreAllExperimentOverrides())
  expect(app.variants('cents', 'app-long-press', 'app-home-banner')).toEqual([0, 3, 2])

  await app.dispatch(clearAllExperimentOverrides())
  // Restoring once more shows that storage was emptied too, not just the state.
  await app.dispatch(restoreAllExperimentOverrides())
  expect(app.variants('cents', 'app-long-press')).toEqual([2, 0])
})

test('a sign-out keeps the flags but forgets the user’s rewards', async () => {
  const app = launch()
  await app.fetch({ answer: { cents: 2 } })
  // 4 is the lowest variant that gives sticker rewards.
  const rewards = new api.RewardsIsTargetedUserResponse({ isTargetedUser: true, webRewardsMvpVariant: 4 })
  app.dispatch(checkIsRewardsTargetedUser.fulfilled(rewards, 'request', undefined))
  expect(app.getState().experiments).toMatchObject({ isRewardsUser: true, canGetStickerRewards: true })

  await app.dispatch(logout())
  expect(app.getState().experiments).toMatchObject({ isRewardsUser: undefined, canGetStickerRewards: undefined })
  expect(app.variants('cents')).toEqual([2])
})
