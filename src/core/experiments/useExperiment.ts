/*
 * Gives a component the variant in force and redraws it when that changes.
 */
import { useAppSelector } from '@/core/store/hooks'
import { makeSelectExperimentVariant } from './experimentSelectors'
import type { ExperimentName } from './flags'

export const useExperiment = (name: ExperimentName) => useAppSelector(makeSelectExperimentVariant(name))
