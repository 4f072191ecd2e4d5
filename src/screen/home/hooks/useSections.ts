/*
 * Flattens the layout of a tab's page into list rows: each component gives the elements that its
 * kind builds from the page's contents. Without a layout or contents there are no rows.
 */
import { type ReactElement, useMemo } from 'react'
import { useAppSelector } from '@/core/store/hooks'
import { useFullBleedGrids } from '@/design'
import type { api } from '@/schema/api'
import { selectHomeTabEntry } from '../homeSlice'
import { sectionKinds } from '../sections/sectionKinds'

export type SectionRow = { key: string; componentId: string; componentIndex: number; element: ReactElement }

/** The headers and rows of all sections of a tab's page, in the layout's order. */
export function useSections(tab: api.HomeTab): SectionRow[] {
  const page = useAppSelector((state) => selectHomeTabEntry(state, tab).data)
  const itemsPerRow = useFullBleedGrids().numItemsPerRow()

  return useMemo(() => {
    if (!page?.layout || !page.contents) return []
    const { layout, contents } = page
    return layout.components.flatMap(({ kind, index, id }, componentIndex) => {
      // A kind without a builder gives no rows but still uses up its index. Two rows, an unknown
      // kind and one row get the keys 0.0, 0.1 and 2.0.
      const elements = sectionKinds[kind]?.(contents, { index, tab, itemsPerRow }) ?? []
      return elements.map((element, row) => ({
        key: `${componentIndex}.${row}`,
        componentId: id,
        componentIndex,
        element,
      }))
    })
  }, [page, tab, itemsPerRow])
}
