/*
 * Shows the position among pages as a row of dots and lets a screen reader turn the pages. The
 * dots have no press handlers; the whole row is one adjustable element whose actions go to the
 * caller's setter. Pages count from 0 in the code and from 1 in what is spoken.
 */
import { useTranslation } from 'react-i18next'
import { type AccessibilityActionEvent, StyleSheet, View, type ViewProps } from 'react-native'
import { arrayOfSize } from '@/util/lists'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

const LOOKS = {
  white: { fill: 'rgba(0, 0, 0, 0.2)', current: colors.white, other: 'rgba(255, 255, 255, 0.4)' },
  gray: { fill: colors.transparent, current: colors.mediumGray, other: colors.lightGray },
}
const ACTIONS = [{ name: 'activate' }, { name: 'increment' }, { name: 'decrement' }]

type Props = ViewProps & {
  numPages: number
  currentPage: number
  type: keyof typeof LOOKS
  setCurrentPage: (change: (page: number) => number) => void
}

export function PaginationDots({ numPages, currentPage, type, setCurrentPage, style, ...viewProps }: Props) {
  const { t } = useTranslation()
  const look = LOOKS[type]

  // The change is passed as a function, so it works on the page it is handed and not on the
  // currentPage of this render. Both ends are clamped: with 3 pages, going forward from page 2
  // stays at 2. Activating counts as going forward.
  const turnPage = ({ nativeEvent: { actionName } }: AccessibilityActionEvent) => {
    if (actionName === 'decrement') setCurrentPage((page) => Math.max(0, page - 1))
    if (actionName === 'increment' || actionName === 'activate') {
      setCurrentPage((page) => Math.min(numPages - 1, page + 1))
    }
  }

  // The width is two tiny steps per dot and one more for the ends, so 3 pages make a row of 7 *
  // tiny.
  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel={t('accessibility:pagination-dots', { currentPage: currentPage + 1, numPages })}
      aria-valuemin={1}
      aria-valuemax={numPages}
      aria-valuenow={currentPage + 1}
      accessibilityActions={ACTIONS}
      onAccessibilityAction={turnPage}
      style={[styles.dots, { width: (2 * numPages + 1) * spacings.tiny, backgroundColor: look.fill }, style]}
      {...viewProps}
    >
      {arrayOfSize(numPages).map((page) => (
        <View key={page} style={[styles.dot, { backgroundColor: page === currentPage ? look.current : look.other }]} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', height: 16, borderRadius: 8 },
  dot: { width: 8, height: 8, borderRadius: 4, marginHorizontal: spacings.micro },
})
