import { useEffect } from 'react'
import { getUserSales } from '@/core/api/endpoints/sales'
import { RemainingBalanceBanner } from '@/core/balance/RemainingBalanceBanner'
import { useExperiment } from '@/core/experiments/useExperiment'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'

const HINT_ON_HOME = 3

export function BalanceHint() {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(selectCurrentUserID)
  const isOn = useExperiment('app-intro-balance-hint') === HINT_ON_HOME

  useEffect(() => {
    if (!isOn || userId === undefined) return
    const request = dispatch(getUserSales())
    return () => request.abort()
  }, [dispatch, isOn, userId])

  return isOn ? <RemainingBalanceBanner /> : null
}
