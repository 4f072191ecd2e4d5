import { useEffect, useEffectEvent, useMemo, useState } from 'react'
import { makeSelectDefaultAddress } from '@/core/address/addressSelectors'
import { refusalOf } from '@/core/api/apiError'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { addressKeyOf } from '@/core/checkout/operations/openOperations'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import type { Loadable } from '@/core/store/loadable'

export type Failure = NonNullable<Loadable<unknown>['failure']>
export type AddressLoad<Data> = { data?: Data; failure?: Failure; isLoading: boolean; retry: () => void }

/** An operation that fulfils with the partner's answer and the user's addresses. */
type Running<Data> = { abort: () => void; unwrap: () => Promise<[Data, unknown]> }

/**
 * What a partner offers at the default address. It is asked for once an address, and only the latest request counts.
 * The data of an earlier address stays until new data comes, so nothing may be confirmed while loading or failed.
 */
export function useLoadForAddress<Data>(load: () => Running<Data>, delayMs = 0): AddressLoad<Data> {
  const [attempt, setAttempt] = useState(0)
  const request = `${addressKeyOf(useMemoizedAppSelector(makeSelectDefaultAddress))} ${attempt}`
  const [settled, setSettled] = useState<{ request?: string; data?: Data; failure?: Failure }>({})
  const start = useEffectEvent(load)

  useEffect(() => {
    let running: Running<Data> | undefined
    let isLatest = true
    const timer = setTimeout(async () => {
      running = start()
      try {
        const [data] = await running.unwrap()
        if (isLatest) setSettled({ request, data })
      } catch (payload) {
        const failure = { message: toFriendlyErrorMessage(payload), code: refusalOf({ payload })?.code }
        if (isLatest) setSettled(({ data }) => ({ request, data, failure }))
      }
    }, delayMs)
    return () => {
      isLatest = false
      clearTimeout(timer)
      running?.abort()
    }
  }, [request, delayMs])

  return useMemo(() => {
    const isLoading = settled.request !== request
    const retry = () => setAttempt((count) => count + 1)
    return { data: settled.data, failure: isLoading ? undefined : settled.failure, isLoading, retry }
  }, [settled, request])
}
