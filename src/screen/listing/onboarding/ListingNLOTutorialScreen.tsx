/*
 * Shows a swipeable tutorial for new listers above two buttons that stay in place. PAGES feeds
 * both the slides and the number of dots, and the scroll position decides which dot is current.
 * The primary button goes on to the template selection, while the secondary one records the
 * tutorial as completed and replaces this screen with the form. The handler given to
 * useDismissScreenLayout opens the form too, but records nothing.
 */
import { type ComponentRef, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { FORM_MAX_WIDTH } from '@/core/ui/FormScreen'
import { useDismissScreenLayout } from '@/core/ui/useDismissScreenLayout'
import { Divider, Illustration, PaginationDots, spacings, TaggedText, Text, TextButton } from '@/design'
import earnArt from '@/design/art/sell-earn.svg'
import photoArt from '@/design/art/sell-photo.svg'
import shipArt from '@/design/art/sell-ship.svg'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { setNewListerOnboardingTutorialCompleted } from '../operations/listingPreferences'

/**
 * Each entry is a description key with an optional note key after it. The title also serves as the
 * React key of its slide, so titles must differ, and the descriptions within one slide must differ
 * for the same reason.
 */
const PAGES = [
  { art: earnArt, title: 'NLO:slide-1-title', entries: [['NLO:slide-1-desc-1']] },
  { art: photoArt, title: 'NLO:slide-2-title', entries: [['NLO:slide-2-desc-1']] },
  {
    art: shipArt,
    title: 'NLO:slide-3-title',
    entries: [
      ['NLO:slide-3-desc-1', 'NLO:slide-3-note-1'],
      ['NLO:slide-3-desc-2', 'NLO:slide-3-note-2'],
    ],
  },
] as const

export function ListingNLOTutorialScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const toForm = useHandleListingNavigation()
  const { bottom } = useSafeAreaInsets()
  // The focus check drops calls that come when another screen is already in front, such as a
  // second quick tap, which would otherwise replace a screen the user has left.
  const openForm = () => navigation.isFocused() && toForm.replace()
  useDismissScreenLayout(openForm)

  function finish() {
    dispatch(setNewListerOnboardingTutorialCompleted())
    openForm()
  }

  return (
    <>
      <Pager />
      <Divider />
      <View style={[styles.column, styles.buttons, { paddingBottom: spacings.tiny + bottom }]}>
        <TextButton
          kind="filledPrimary"
          title={t('NLO:primary-btn')}
          onPress={() => navigation.navigate('ListingSelection')}
        />
        <TextButton kind="text" title={t('NLO:secondary-btn')} onPress={finish} />
      </View>
    </>
  )
}

/**
 * The current page is never set directly: it is the scroll offset divided by the window width,
 * rounded. At a width of 400, an offset of 180 gives 0.45 and stays on page 0, while 220 gives
 * 0.55 and moves to page 1. This works because each slide is exactly as wide as the window.
 */
function Pager() {
  const { width } = useWindowDimensions()
  const pager = useRef<ComponentRef<typeof ScrollView>>(null)
  const [currentPage, setCurrentPage] = useState(0)

  // The dots hand over a function from the current page to the wanted one. It only scrolls: going
  // from page 1 to 2 at a width of 400 scrolls to 800, and onScroll then updates the state.
  // Setting the state here as well would make the dots jump ahead of the slide.
  return (
    <>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        style={styles.fill}
        onScroll={({ nativeEvent }) => setCurrentPage(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {PAGES.map((page) => (
          <ScrollView key={page.title} style={{ width }} contentContainerStyle={styles.column}>
            <Page page={page} />
          </ScrollView>
        ))}
      </ScrollView>
      <PaginationDots
        type="gray"
        numPages={PAGES.length}
        currentPage={currentPage}
        setCurrentPage={(turn) => pager.current?.scrollTo({ x: turn(currentPage) * width })}
        style={styles.dots}
      />
    </>
  )
}

/**
 * Entries without a note leave the second element undefined, so only the description is drawn. The
 * `earnings` look applies to text that the translated title tags with that name.
 */
function Page({ page }: { page: (typeof PAGES)[number] }) {
  const { t } = useTranslation()
  return (
    <>
      <Illustration source={page.art} style={styles.art} />
      <View style={styles.texts}>
        <TaggedText
          text={t(page.title)}
          typography="h0"
          accessibilityRole="header"
          looks={{ earnings: { color: 'primary' } }}
        />
        {page.entries.map(([description, note]) => (
          <View key={description}>
            <Text typography="p2">{t(description)}</Text>
            {note && (
              <Text typography="p3" color="mediumGray">
                {t(note)}
              </Text>
            )}
          </View>
        ))}
      </View>
    </>
  )
}

/**
 * The column is capped and centred, so wide windows keep readable lines while the slide around it
 * still fills the full width that paging relies on.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: FORM_MAX_WIDTH, alignSelf: 'center' },
  art: { width: '100%', aspectRatio: 375 / 248 },
  texts: { gap: spacings.xSmall, padding: spacings.xSmall, paddingTop: spacings.standard },
  dots: { alignSelf: 'center', marginVertical: spacings.xSmall },
  buttons: { gap: spacings.tiny, paddingTop: spacings.tiny, paddingHorizontal: spacings.xSmall },
})
