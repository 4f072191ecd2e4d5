import type { ComponentType } from 'react'
import { api } from '@/schema/api'
import { uniqBy } from '@/util/lists'
import { matchTabToRouteName, type TopTabName } from './routes'

export type HomeTabScreens = Partial<Record<api.HomeTab, ComponentType>>

/** `position` is the tab's place in the backend's list, left-out tabs included. */
type ShownTab = { tab: api.HomeTab; name: TopTabName; position?: number }

/** The first entry of each route that has a screen; "For you" alone when there is none. */
export function shownTabs(tabs: api.TabContent[], screens: HomeTabScreens): ShownTab[] {
  const known = tabs.flatMap(({ tab }, position) => {
    const name = matchTabToRouteName(tab)
    return name && screens[tab] ? [{ tab, name, position }] : []
  })
  return known.length > 0 ? uniqBy(({ name }) => name, known) : [{ tab: api.HomeTab.FOR_YOU, name: 'ForYou' }]
}
