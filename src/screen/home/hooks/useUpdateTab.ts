/*
 * Records a tab as the visible one when its screen gains focus. Losing focus clears nothing, so
 * the last focused tab stays on record.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { useAppStore } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { setCurrentHomeTab } from '../homeSlice'

export function useUpdateTab(tab: api.HomeTab) {
  const store = useAppStore()
  useFocusEffect(
    useCallback(() => {
      if (store.getState().home.homeTabState.currentVisibleHomeTab !== tab) store.dispatch(setCurrentHomeTab(tab))
    }, [store, tab]),
  )
}
