import type { UnknownAction } from '@reduxjs/toolkit'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { selectFilterCriteria } from '../filterSelectors'
import { changeFilter } from '../operations/filterOperations'
import { useSearchFilterContext } from '../searchFilterContext'

/** The search behind the filter sheet. A change is written at once; the results follow when the sheet is gone. */
export function useSearchFilter() {
  const dispatch = useAppDispatch()
  const { searchId: id } = useSearchFilterContext()
  const criteria = useAppSelector((state) => selectFilterCriteria(state, { id }))
  return { id, criteria, change: (action: UnknownAction) => dispatch(changeFilter(id, action)) }
}
