import type { UnknownAction } from '@reduxjs/toolkit'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { selectFilterCriteria } from '../filterSelectors'
import { changeFilter } from '../operations/filterOperations'
import { useSearchFilterContext } from '../searchFilterContext'

/** The search that the filter sheet works on. A change is written at once; its screen searches when the sheet is gone. */
export function useSearchFilter() {
  const dispatch = useAppDispatch()
  const { searchId: id } = useSearchFilterContext()
  const criteria = useAppSelector((state) => selectFilterCriteria(state, { id }))
  return { id, criteria, change: (action: UnknownAction) => dispatch(changeFilter(id, action)) }
}
