/*
 * Gives the parts of a Home component functions that report taps. The tab and the component's
 * index come from the nearest provider, so callers pass only an item or pill id.
 */
import { createContext, useContext, useMemo } from 'react'
import { useAppDispatch } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { home_component_more_tap, home_component_pill_tap, home_component_tap, home_item_tap } from '../homeEvents'

export const HomeComponentTrackingContext = createContext<{ tab: api.HomeTab; componentIndex: number } | undefined>(
  undefined,
)

export function useHomeComponentTracking() {
  const component = useContext(HomeComponentTrackingContext)
  const dispatch = useAppDispatch()
  // The context has no usable default, so a component outside a provider fails at its first render
  // and not at the first tap.
  if (!component) throw new Error('This must be nested under HomeComponentTrackingContext.Provider')

  // The functions keep their identity for as long as the provider passes the same object.
  return useMemo(
    () => ({
      trackHomeComponentItemTap: (itemId: string) => void dispatch(home_item_tap.trackThunk({ ...component, itemId })),
      trackHomeComponentTileTap: () => void dispatch(home_component_tap.trackThunk(component)),
      trackHomeComponentMoreTap: (pillId?: string) =>
        void dispatch(home_component_more_tap.trackThunk({ ...component, pillId })),
      trackHomeComponentPillTap: (pillId: string) =>
        void dispatch(home_component_pill_tap.trackThunk({ ...component, pillId })),
    }),
    [component, dispatch],
  )
}
