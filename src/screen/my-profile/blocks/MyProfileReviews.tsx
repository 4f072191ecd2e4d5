/*
 * Shows the seller's rating, review count and completed sales as one row that can be pressed,
 * followed by a warning if the user cancels too many sales. The figures come in as props from the
 * profile, while the warning decides from the store whether it appears.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { makeSelectCurrentUserIsHighCancelStats } from '@/core/user/userSelectors'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, Icon, PlatformPressable, StarRating, spacings, TaggedText, Text, useHorizontalPadding } from '@/design'

type Props = { count?: number; average?: number; numCompletedSales?: number; onPress: () => void }

/**
 * Figures can be missing from the profile and then count as 0. Stars and review count are shown
 * even so, but the sales line is left out at 0.
 */
export function MyProfileReviews({ count = 0, average = 0, numCompletedSales = 0, onPress }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <PlatformPressable style={[styles.row, useHorizontalPadding()]} onPress={onPress}>
        <View style={styles.facts}>
          <StarRating size="regular" rating={average} />
          <View>
            <Text typography="p2">{t('common:seller-review-count', { count })}</Text>
            {numCompletedSales !== 0 && (
              <Text typography="p3" color="primary">
                {t('common:completed-sales', { count: numCompletedSales })}
              </Text>
            )}
          </View>
        </View>
        <Icon kind="right_24" color={colors.lightGray} style={styles.arrow} />
      </PlatformPressable>
      <MyProfileHighCancellationMessage />
    </>
  )
}

/**
 * The link's handler is found by name: the tag `link` in the text must match the key `link` in
 * `links`. The two translations are joined without a space between them.
 */
function MyProfileHighCancellationMessage() {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  // Fetched up here although only the warning uses it, since a hook below the early return would
  // not run in every render.
  const padding = useHorizontalPadding()
  if (!useMemoizedAppSelector(makeSelectCurrentUserIsHighCancelStats)) return null
  return (
    <TaggedText
      typography="p3"
      color="negative"
      text={`${t('my-profile:high-cancellation')}<link>${t('my-profile:find-out-ways')}</link>`}
      links={{ link: () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.CANCELLATION) }}
      style={[styles.warning, padding]}
    />
  )
}

/**
 * `facts` may wrap, so in a narrow row the texts move below the stars while the arrow keeps its
 * place at the end.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: spacings.xSmall },
  facts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacings.xxSmall },
  arrow: { marginEnd: -spacings.tiny },
  warning: { paddingBottom: spacings.xSmall },
})
