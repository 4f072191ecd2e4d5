import type { ReactElement } from 'react'
import { SectionTitle } from '@/design'
import { api } from '@/schema/api'
import type { FeaturedPage } from './featuredPageSlice'
import { FeaturedCuratedContent } from './sections/FeaturedCuratedContent'
import { FeaturedPickupList } from './sections/FeaturedPickupList'
import { FeaturedTopList } from './sections/FeaturedTopList'
import { FeaturedHeader, ItemListSectionHeader } from './sections/headers'
import { FeaturedHorizontalItemList, FeaturedSearchAllList } from './sections/itemLists'

export type FeaturedSection = { header?: ReactElement; body?: ReactElement }

type Tap = { componentId: string; sectionDisplayName: string }
type Tracking = { trackItemTap: (tap: Tap & { itemId?: string }) => void; trackMoreTap: (tap: Tap) => void }

export const makeSections = (data: FeaturedPage | undefined, tracking: Tracking) =>
  data?.layout.components.map((component) => makeSection(data, component, tracking) ?? {}) ?? []

/** Nothing for a kind that a featured page doesn't draw, and where the content is missing. */
function makeSection(
  { id, contents }: FeaturedPage,
  { kind, index, id: componentId }: api.HomeComponent,
  tracking: Tracking,
): FeaturedSection | null | undefined {
  const { Kind } = api.HomeComponent

  function propsFor<Content extends { title: string }>(content: Content) {
    const tap = { componentId, sectionDisplayName: content.title }
    const additionalSources = ['FeaturedPageScreen', componentId, content.title]
    return {
      content,
      source: { additionalSources, numberOfPreviousScreensToTrack: 2 },
      trackItemTap: (itemId?: string) => tracking.trackItemTap({ ...tap, itemId }),
      trackMoreTap: () => tracking.trackMoreTap(tap),
    }
  }

  const listHeader = (list: api.HomeTitleContent | api.HomeItemListContent) => (
    <ItemListSectionHeader itemList={list} kind={kind} trackMoreTap={propsFor(list).trackMoreTap} />
  )

  switch (kind) {
    case Kind.BANNER: {
      const banner = contents.banners[index]
      return banner && { header: <FeaturedHeader content={banner} /> }
    }
    case Kind.FEATURED_CURATED_CONTENT: {
      const list = contents.curatedList[index]
      return list && { body: <FeaturedCuratedContent {...propsFor(list)} /> }
    }
    case Kind.PICKUP_LIST: {
      const list = contents.pickupLists[index]
      return (
        list && {
          header: <FeaturedHeader content={list} isSetApart />,
          body: <FeaturedPickupList {...propsFor(list)} />,
        }
      )
    }
    case Kind.ITEM_LIST: {
      const list = contents.itemLists[index]
      return list && { header: listHeader(list), body: <FeaturedHorizontalItemList {...propsFor(list)} /> }
    }
    case Kind.TOP_SEARCH: {
      const list = contents.topSearchContent
      return list && { header: <SectionTitle title={list.title} />, body: <FeaturedTopList {...propsFor(list)} /> }
    }
    case Kind.TITLE: {
      const list = contents.titleContent
      return (
        list && { header: listHeader(list), body: <FeaturedSearchAllList featuredPageId={id} {...propsFor(list)} /> }
      )
    }
    default:
      return undefined
  }
}
