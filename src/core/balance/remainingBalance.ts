import { Platform } from 'react-native'
import type { AppState } from '@/core/store/types'
import { isAtLeastHoursOld } from '@/util/storedDate'

const REMAINING_BALANCE_BANNER_COOLDOWN_PERIOD_HOURS = 96
const MIN_BALANCE = 100

/** The balance to remind of, in cents; nothing while the banner is not to show. */
export function selectBalanceToRemindOf({ userSales }: Pick<AppState, 'userSales'>) {
  const { userSalesSummary, remainingBalanceBannerLastDismissed: dismissed } = userSales
  const summary = userSalesSummary.data
  if (Platform.OS !== 'ios' || !summary?.isBalanceUsable || summary.currentSales < MIN_BALANCE) return undefined
  if (dismissed && !isAtLeastHoursOld(dismissed, REMAINING_BALANCE_BANNER_COOLDOWN_PERIOD_HOURS)) return undefined
  return summary.currentSales
}
