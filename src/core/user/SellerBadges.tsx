/*
 * Lists a user's seller badges in a strip that scrolls sideways, under a title with a help button.
 * The badges are selected from the store by `userId`, and without any the whole section is left
 * out. The help button and the tiles all lead to the same help article.
 */
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Image, Pressable, SectionTitle, spacings, Text, useHorizontalPadding, usePixelRatioFontScale } from '@/design'
import { my_profile_seller_badge_tap } from './profileEvents'
import { makeSelectUserBadges } from './userSelectors'

const TILE_WIDTH = 80

/** Without a `userId` it is the signed-in user's own strip, which also shows what is still to be attained. */
export function SellerBadges({ userId = '' }: { userId?: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const helpCenter = useHelpCenter()
  const padding = useHorizontalPadding()
  // Tiles widen with the text, so that names keep their room: a font scale of 1.5 makes 80 * 1.5 =
  // 120.
  const width = TILE_WIDTH * usePixelRatioFontScale()
  // Takes the factory, not a finished selector; the second function calls the selector with this
  // strip's `userId`.
  const badges = useMemoizedAppSelector(makeSelectUserBadges, (state, select) => select(state, { userId }))
  // Has to stay below the hooks: above one of them, their number would change when the first badge
  // arrives.
  if (badges.length === 0) return null

  const explain = () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.SELLER_BADGES)

  // The tap is tracked only on a strip without a `userId`. With one, even the viewer's own, a
  // press just opens the article.
  function pressBadge(badgeName: string) {
    if (userId === '') dispatch(my_profile_seller_badge_tap.trackThunk({ badgeName }))
    explain()
  }

  // A badge still to be attained is pale with a gray name, and its label says so in words, since
  // the fading can't be heard. `badgeName` is the key and so has to be unique within the strip.
  return (
    <View>
      <SectionTitle title={t('my-profile:seller-badges')} onHelpButtonPress={explain} />
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        alwaysBounceHorizontal={false}
        contentContainerStyle={[styles.strip, padding]}
      >
        {badges.map(({ badgeName, imageUrl, attained }) => (
          <Pressable
            key={badgeName}
            accessibilityRole="button"
            accessibilityLabel={attained ? badgeName : t('my-profile:badge-not-attained', { badgeName })}
            style={[styles.tile, { width }]}
            onPress={() => pressBadge(badgeName)}
          >
            <Image source={{ uri: imageUrl }} urlTemplate="none" style={[styles.picture, !attained && styles.pale]} />
            <Text typography="p3" color={attained ? 'darkGray' : 'mediumGray'} style={styles.name}>
              {badgeName}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  strip: { gap: spacings.xxSmall, paddingTop: spacings.tiny },
  tile: { alignItems: 'center', gap: spacings.micro },
  picture: { width: 50, height: 50, backgroundColor: 'transparent' },
  pale: { opacity: 0.3 },
  name: { textAlign: 'center' },
})
