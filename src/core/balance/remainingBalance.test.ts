import { Platform } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { api } from '@/schema/api'
import { parseStoredDate } from '@/util/storedDate'
import { selectBalanceToRemindOf } from './remainingBalance'
import { userSalesSlice } from './userSalesSlice'

const NOW = Date.UTC(2026, 0, 10)
const hoursAgo = (hours: number) => new Date(NOW - hours * 3_600_000).toString()

afterEach(() => void vi.restoreAllMocks())

test.each([
  { shown: 100 },
  { currentSales: 99 },
  { isBalanceUsable: false },
  { platform: 'android' as const },
  { dismissed: hoursAgo(96) },
  { dismissed: hoursAgo(96.01), shown: 100 },
  { dismissed: 'unreadable', shown: 100 },
])(
  'the balance banner for %j',
  ({ platform = 'ios' as const, currentSales = 100, isBalanceUsable = true, dismissed, shown }) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(platform)
    vi.spyOn(Date, 'now').mockReturnValue(NOW)
    const userSales = {
      ...userSalesSlice.getInitialState(),
      userSalesSummary: {
        status: 'loaded' as const,
        data: new api.GetUserSalesResponse({ currentSales, isBalanceUsable }),
      },
      remainingBalanceBannerLastDismissed: parseStoredDate(dismissed),
    }
    expect(selectBalanceToRemindOf({ userSales })).toBe(shown)
  },
)
