import { useFocusEffect, useNavigation } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { useAppDispatch } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'
import { home_component_impression } from '../homeEvents'
import type { SectionRow } from './useSections'

const HALF_VISIBLE = { itemVisiblePercentThreshold: 50 }

/** Reports the components that were on screen when the user leaves. Spread the result onto the list. */
export function useHomeComponentImpression(tab: api.HomeTab) {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const seenIds = useRef(new Set<string>()).current
  const visibleIds = useRef<string[]>([])

  const onViewableItemsChanged = useCallback(
    ({ viewableItems }: { viewableItems: { item: SectionRow }[] }) => {
      visibleIds.current = viewableItems.map(({ item }) => item.componentId).filter(Boolean)
      if (navigation.isFocused()) for (const id of visibleIds.current) seenIds.add(id)
    },
    [navigation, seenIds],
  )

  const watch = useCallback(() => {
    // The list says nothing about rows that stayed where they were while the user was away.
    if (navigation.isFocused()) for (const id of visibleIds.current) seenIds.add(id)
    return () => {
      if (seenIds.size > 0) dispatch(home_component_impression.trackThunk({ tab, componentIds: [...seenIds] }))
      seenIds.clear()
    }
  }, [dispatch, navigation, seenIds, tab])
  useFocusEffect(watch)
  useAppActiveEffect(watch)

  return { viewabilityConfig: HALF_VISIBLE, onViewableItemsChanged }
}
