import { type ReactElement, useMemo } from 'react'
import { useAppSelector } from '@/core/store/hooks'
import { useFullBleedGrids } from '@/design'
import type { api } from '@/schema/api'
import { selectHomeTabEntry } from '../homeSlice'
import { sectionKinds } from '../sections/sectionKinds'

export type SectionRow = { key: string; componentId: string; componentIndex: number; element: ReactElement }

/** The headers and rows of a tab's sections, in the layout's order: of all, or of the first `limit`. */
export function useSections(tab: api.HomeTab, limit?: number): SectionRow[] {
  const page = useAppSelector((state) => selectHomeTabEntry(state, tab).data)
  const itemsPerRow = useFullBleedGrids().numItemsPerRow()

  return useMemo(() => {
    if (!page?.layout || !page.contents) return []
    const { layout, contents } = page
    return layout.components.slice(0, limit).flatMap(({ kind, index, id }, componentIndex) => {
      const elements = sectionKinds[kind]?.(contents, { index, tab, itemsPerRow }) ?? []
      return elements.map((element, row) => ({
        key: `${componentIndex}.${row}`,
        componentId: id,
        componentIndex,
        element,
      }))
    })
  }, [page, tab, limit, itemsPerRow])
}
