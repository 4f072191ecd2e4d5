import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BrazeHeaderBanner } from '@/core/content-cards/BrazeHeaderBanner'
import { TOP_TAB_BAR_HEIGHT } from '@/core/navigation/topTabBarHeight'
import { useAppSelector, useAppStore } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { Still } from '@/core/ui/Still'
import { colors, renditionUrl, SEARCH_BAR_OFFSET, spacings, useGrids } from '@/design'
import { afterPaint } from '@/platform/afterPaint'
import { preloadImage } from '@/platform/preloadImage'
import { api } from '@/schema/api'
import { HomeRow } from './HomeRow'
import { selectHomeTabEntry } from './homeSlice'
import { useSections } from './hooks/useSections'
import { warmUpPreview } from './warmUpPreview'

const tab = api.HomeTab.FOR_YOU
// About a phone's screen.
const SECTIONS = 2
const ROWS = 4
const PHOTOS = 3
/** A slow answer must not hold up the rest of the app. */
const LONGEST_WAIT_MS = 100

/** The top of the first page, where Home will draw it, for a browser that doesn't have the navigators yet. */
export function HomePreview() {
  const { t } = useTranslation()
  const { margin } = useGrids()
  const hasPage = useAppSelector((state) => !!selectHomeTabEntry(state, tab).data)
  useEffect(() => void warmUpPreview(), [])
  return (
    <View role="progressbar" aria-label={t('accessibility:loading')} testID="home.preview" style={styles.screen}>
      <View style={[styles.searchBar, { marginHorizontal: margin }]} />
      <View style={styles.tabs} />
      {hasPage && (
        <Still>
          <PageTop />
        </Still>
      )}
    </View>
  )
}

/** True once the preview is on the screen, or has nothing to show in time. */
export function useHasPreviewHadItsTurn() {
  const isAnswered = useAppSelector((state) => selectHomeTabEntry(state, tab).status !== 'loading')
  const [isOver, setIsOver] = useState(false)
  useEffect(() => {
    const end = () => setIsOver(true)
    if (isAnswered) return void afterPaint().then(end)
    const timer = setTimeout(end, LONGEST_WAIT_MS)
    return () => clearTimeout(timer)
  }, [isAnswered])
  return isOver
}

function PageTop() {
  // Asked for before the rows are worked out, the photos are there for their first frame.
  for (const url of firstPhotos(useAppStore().getState())) preloadImage(url)
  const rows = useSections(tab, SECTIONS).slice(0, ROWS)
  return (
    <>
      <BrazeHeaderBanner surface={{ placement: 'home', tab }} />
      {rows.map((row) => (
        <HomeRow key={row.key} tab={tab} row={row} />
      ))}
    </>
  )
}

function firstPhotos(state: AppState) {
  const { layout, contents } = selectHomeTabEntry(state, tab).data ?? {}
  const list = layout?.components.slice(0, SECTIONS).find(({ kind }) => kind === api.HomeComponent.Kind.ITEM_LIST)
  const itemIds = (list && contents?.itemLists[list.index]?.itemIds.slice(0, PHOTOS)) ?? []
  return itemIds.flatMap((id) => state.entity.items[id] ?? []).map((item) => renditionUrl(item.photoUrl, 'thumbnail'))
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  searchBar: {
    height: SEARCH_BAR_OFFSET,
    marginVertical: spacings.tiny,
    borderRadius: SEARCH_BAR_OFFSET / 2,
    backgroundColor: colors.paperWhite,
  },
  tabs: { height: TOP_TAB_BAR_HEIGHT, borderBottomWidth: 1, borderColor: colors.ultraLightGray },
})
