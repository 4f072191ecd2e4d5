/*
 * Marks something as new, either with a plain dot or with a number in a pill. The wrapper draws
 * its children first and lays one of the two marks over their top end corner. Both marks can also
 * stand alone, and then they have no white ring. The wrapper's testID is not set on its own view
 * but serves to derive the ids of the marks.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { testIDs } from '../testIDs'
import { usePixelRatioFontScale } from '../text/fontScale'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { typographies } from '../tokens/typographies'

const MAX_COUNT = 99
const DOT_SIZES = { OVERLAY: 12, SINGLE_LINE: 8 }

type BadgeProps = ViewProps & { isOverlay?: boolean }

/** Without a count the badge is a dot; with a count of 0 there is none. */
export function WithBadge({ badgeCount, testID, children, ...props }: ViewProps & { badgeCount?: number }) {
  const ids = testIDs.components.WithBadge(testID)
  return (
    <View {...props}>
      {children}
      {badgeCount === undefined ? (
        <BadgeDot isOverlay testID={ids.badgeDot.ID} style={styles.dotPlace} />
      ) : (
        <BadgeCount
          isOverlay
          count={badgeCount}
          allowFontScaling={false}
          testID={ids.badgeCount.ID}
          style={styles.countPlace}
        />
      )}
    </View>
  )
}

export function BadgeDot({ isOverlay = false, style, ...props }: BadgeProps) {
  const { t } = useTranslation()
  // The ring's border of 1 lies inside this size, so an overlay dot of 12 shows 10 of color.
  const size = isOverlay ? DOT_SIZES.OVERLAY : DOT_SIZES.SINGLE_LINE
  return (
    <View
      accessibilityLabel={t('common:new-items')}
      {...props}
      style={[styles.badge, { width: size, height: size }, isOverlay && styles.ring, style]}
    />
  )
}

type CountProps = BadgeProps & { count: number; allowFontScaling?: boolean }

/**
 * The testID and the spoken count sit on the text, while the remaining props go to the pill around
 * it.
 */
export function BadgeCount({ count, isOverlay = false, allowFontScaling, testID, style, ...props }: CountProps) {
  const { t } = useTranslation()
  const fontScale = usePixelRatioFontScale()
  // Has to stay below the hooks, which must run in the same order across renders. Zero and
  // negative counts draw nothing.
  if (count <= 0) return null
  // As wide as high, so that one digit stands in a circle at every text size.
  const minWidth = spacings.micro + typographies.p4.lineHeight * (allowFontScaling === false ? 1 : fontScale)
  // 99 stays "99" and 100 becomes "99+"; the spoken label gets the same text.
  const sanitizedCount = count > MAX_COUNT ? `${MAX_COUNT}+` : String(count)
  return (
    <View
      {...props}
      style={[styles.badge, styles.pill, { minWidth }, isOverlay && [styles.ring, styles.pillInRing], style]}
    >
      <Text
        typography="p4"
        color="white"
        allowFontScaling={allowFontScaling}
        testID={testID}
        accessibilityLabel={t(count === 1 ? 'common:new-count-one' : 'common:new-count', { sanitizedCount })}
      >
        {sanitizedCount}
      </Text>
    </View>
  )
}

/**
 * With the ring, a border of 1 and a padding of 1 replace the pill's padding of 2, so both pills
 * are equally high.
 */
const styles = StyleSheet.create({
  badge: { borderRadius: 20, backgroundColor: colors.negative, pointerEvents: 'none' },
  ring: { borderWidth: 1, borderColor: colors.white },
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacings.micro,
    paddingVertical: 2,
  },
  pillInRing: { paddingVertical: 1 },
  dotPlace: { position: 'absolute', top: 0, end: -spacings.micro },
  countPlace: { position: 'absolute', top: -spacings.micro, end: -spacings.xxSmall },
})
