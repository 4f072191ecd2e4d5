/*
 * Works out the variant in force for an experiment: the override, else the assigned variant, else
 * the fallback. The chain uses ??, so a 0 at any step counts as an answer.
 */
import type { AppState } from '@/core/store/types'
import { BaseExperimentVariant, type ExperimentName } from './flags'

/** An override that is no number gives NaN, which fails every test for a variant. */
export function selectExperimentVariant(state: AppState, name: ExperimentName) {
  const { overrideVariant, assignedVariant, fallbackVariant } = state.experiments.flags[name]
  return Number(overrideVariant ?? assignedVariant ?? fallbackVariant)
}

export const makeSelectExperimentVariant = (name: ExperimentName) => (state: AppState) =>
  selectExperimentVariant(state, name)

/**
 * Variants from 2 up count as enabled, so 3 does and the control, 1, does not. The result has to
 * be called once to get the selector itself.
 */
const makeIsEnabled = (name: ExperimentName) => () => (state: AppState) =>
  selectExperimentVariant(state, name) >= BaseExperimentVariant.EXPERIMENT

export const makeIsGiftCardExperimentEnabled = makeIsEnabled('app-intro-gift-card')

export const makeIsFedExUPSUnderpaidShippingExperimentEnabled = makeIsEnabled('fedex-ups-underpaid-shipping')
