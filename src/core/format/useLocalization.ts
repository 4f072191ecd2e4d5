/*
 * Gives components the store's localization state and redraws them when it changes.
 */
import { useAppSelector } from '@/core/store/hooks'

export const useLocalization = () => useAppSelector((state) => state.system.localization)
