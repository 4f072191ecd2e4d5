import type { PaginationType, SearchResultState } from '@/core/search/state/searchState'
import { api } from '@/schema/api'

export type SearchResultSection =
  | { kind: 'related_hashtags'; hashtags: api.Hashtag[] }
  | { kind: 'custom_item_list'; component: api.CustomComponent }
  | { kind: 'static' | 'items' | 'related_items'; itemIds: string[] }
  | { kind: 'item_list_component'; component: api.ItemListComponent }
  | { kind: 'related_searches'; queries: api.RelatedSearchQuery[] }
  | { kind: 'empty' }

export type SectionSources = Pick<
  SearchResultState,
  'components' | 'meetupCarouselComponent' | 'relatedSearchItemIDs' | 'relatedSearchQueries'
> & { itemIds: string[]; hashtags?: api.Hashtag[] }

function itemSections(
  { itemIds, meetupCarouselComponent: component }: SectionSources,
  columns: number,
): SearchResultSection[] {
  if (itemIds.length === 0) return [{ kind: 'empty' }]
  const items = { kind: 'items', itemIds } as const
  if (!component) return [items]

  const carousel = { kind: 'item_list_component', component } as const
  const split = component.rowIndex * columns
  if (split === 0) return [carousel, items]
  // A single item is not left alone behind the carousel.
  if (split >= itemIds.length - 1) return [items, carousel]
  return [
    { kind: 'static', itemIds: itemIds.slice(0, split) },
    carousel,
    { kind: 'items', itemIds: itemIds.slice(split) },
  ]
}

export function buildSections(sources: SectionSources, columns: number) {
  const { hashtags, components, relatedSearchItemIDs, relatedSearchQueries } = sources
  const sections: SearchResultSection[] = []
  if (hashtags?.length) sections.push({ kind: 'related_hashtags', hashtags })
  for (const component of components) {
    if (component.kind === api.CustomComponent.Kind.Kind_ITEM_LIST)
      sections.push({ kind: 'custom_item_list', component })
  }
  sections.push(...itemSections(sources, columns))
  if (relatedSearchItemIDs.length > 0) sections.push({ kind: 'related_items', itemIds: relatedSearchItemIDs })
  if (relatedSearchQueries?.length) sections.push({ kind: 'related_searches', queries: relatedSearchQueries })
  return sections
}

/** Positions count from 0 in each section. */
export function placeOf(sections: SearchResultSection[], itemId: string) {
  const section = sections.filter((other) => 'itemIds' in other).find(({ itemIds }) => itemIds.includes(itemId))
  const paginationType: PaginationType = section?.kind === 'related_items' ? 'related' : 'normal'
  return { paginationType, itemPosition: section?.itemIds.indexOf(itemId) ?? 0 }
}
