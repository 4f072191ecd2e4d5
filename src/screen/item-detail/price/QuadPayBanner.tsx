/*
 * Draws a pay-later line, with a mark and a help icon, that acts as one button to a help center
 * page.
 */
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { AttributedString, colors, Icon, Pressable, spacings, Text } from '@/design'
import type { api } from '@/schema/api'

type Props = {
  bottomBanner: api.ItemDetailServiceBannerContent
  style?: StyleProp<ViewStyle>
  onBannerClicked?: () => void
}

export function QuadPayBanner({ bottomBanner: { title, url }, style, onBannerClicked }: Props) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  // Stands after the hooks, which have to run on every render. Without a title the whole line
  // goes, its margin included.
  if (!title) return null

  function press() {
    // The caller's handler runs first, so its tracking is dispatched before the help page opens.
    onBannerClicked?.()
    openPath(url)
  }

  // The outer view takes the caller's inset and aligns to the start, so the pressable area is as
  // wide as the line and not the page.
  return (
    <View style={[styles.place, style]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${title.string} ${t('payment:zip')} ${t('accessibility:find-out-more')}`}
        hitSlop={spacings.xxSmall}
        style={styles.line}
        onPress={press}
      >
        <AttributedString value={title} typography="p4" />
        <Text typography="h7" color="white" style={styles.mark}>
          {t('payment:zip')}
        </Text>
        <Icon kind="help_outline_16" color={colors.mediumGray} />
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  place: { alignItems: 'flex-start', marginTop: spacings.tiny },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacings.micro, maxWidth: '100%' },
  mark: { paddingHorizontal: spacings.micro, borderRadius: 2, overflow: 'hidden', backgroundColor: colors.primaryDark },
})
