import { useRef } from 'react'
import { lookupAddress } from '@/core/api/endpoints/address'
import { useZipCodeFormat } from '@/core/format/contactHooks'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'

type Place = { city: string; state: string }

/** Looks up the place of a ZIP code that is typed, and leaves out what has been entered since. */
export function useZipLookup(onFound: (place: Partial<Place>) => void) {
  const dispatchLatest = useLatestDispatch()
  const zipFormat = useZipCodeFormat()
  const lookup = useRef<{ abort: () => void }>(undefined)
  const entered = useRef(new Set<string>()).current

  async function follow(zip: string, earlier: string) {
    // The four digits after the dash don't lead to another place.
    if (zip.slice(0, 5) === earlier.slice(0, 5)) return
    lookup.current?.abort()
    entered.clear()
    const zipCode = zipFormat.parse(zip)
    if (!zipCode) return
    const request = dispatchLatest(lookupAddress(zipCode))
    lookup.current = request
    const outcome = await request
    const place = lookupAddress.fulfilled.match(outcome) && outcome.payload.address
    if (!place) return
    const found = Object.entries({ city: place.city, state: place.prefecture })
    onFound(Object.fromEntries(found.filter(([field]) => !entered.has(field))))
  }

  return { follow, noteEntry: (field: string) => void entered.add(field), stop: () => lookup.current?.abort() }
}
