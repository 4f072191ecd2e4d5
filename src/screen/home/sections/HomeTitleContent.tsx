/*
 * Turns a titled section into a list of rows: a header and, when there are search criteria, a grid
 * of items that loads page by page. Tapping an item tracks it and opens its detail screen.
 */
import { NestedItemGrid } from '@/core/item/grid/NestedItemGrid'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { SectionTitle, Text } from '@/design'
import type { api } from '@/schema/api'
import { useHomeComponentTracking } from '../hooks/useHomeComponentTracking'
import { useSearchPages } from '../hooks/useSearchPages'

/**
 * A plain function that returns an array, not a component, so it must not call hooks. Both rows
 * carry keys because they are placed in a list.
 */
export function titleRows({ title, subtitle, criteria }: api.HomeTitleContent) {
  const info = subtitle && (
    <Text typography="p3" color="mediumGray">
      {subtitle}
    </Text>
  )
  const header = <SectionTitle key="header" title={title} info={info} />
  if (!criteria) return [header]
  // Keyed by value: the Sell page reloads on each return, and the same search must keep its pages and position.
  return [header, <HomeTitleContent key={JSON.stringify(criteria)} criteria={criteria} sectionTitle={title} />]
}

function HomeTitleContent({ criteria, sectionTitle }: { criteria: api.SearchCriteria; sectionTitle: string }) {
  const navigation = useAppNavigation()
  const { trackHomeComponentItemTap } = useHomeComponentTracking()
  const { list, loadPage } = useSearchPages(criteria)

  // The ids loaded so far go along with the tapped one, so the detail screen knows the list it was
  // opened from.
  function openItem(itemId: string) {
    trackHomeComponentItemTap(itemId)
    const additionalSources = ['HomeTitleContent', sectionTitle]
    navigation.push('ItemDetail', {
      itemId,
      source: { additionalSources, numberOfPreviousScreensToTrack: 1, itemIds: list.rows },
    })
  }

  return <NestedItemGrid list={list} onPressItem={openItem} onLoadPage={loadPage} />
}
