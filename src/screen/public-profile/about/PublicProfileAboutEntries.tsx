import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { colors, Icon, type IconKind, spacings, TaggedText, useHorizontalPadding } from '@/design'
import type { api } from '@/schema/api'

const ICON_SIZE = 20
const LOOKS = { bold: { typography: 'h5' } } as const

// The rate travels as a 32-bit float, where 0.29 is 0.28999…
const toPercent = (rate: number) => Math.floor(rate * 100 + 0.001)

export function PublicProfileAboutEntries({ profile }: { profile: api.UserProfile }) {
  const { t } = useTranslation()
  const {
    created,
    hasCompletedVerifications,
    numSellItems: itemsListed,
    numSellerItemsCompleted: itemsSold,
    cancelStats,
  } = profile
  return (
    <View style={[styles.entries, useHorizontalPadding()]}>
      {created !== 0 && (
        <Entry
          icon="calendar_16"
          text={t('public-profile:labels.member-since', { year: new Date(created * 1000).getFullYear() })}
        />
      )}
      {hasCompletedVerifications && (
        <Entry icon="verification_outline_24" text={t('public-profile:labels.identity-verified')} />
      )}
      <Entry icon="tag_24" text={t('public-profile:labels.seller-stats', { itemsListed, itemsSold })} />
      {cancelStats?.isHighCancellationSeller && (
        <Entry
          icon="warning_outline_16"
          text={t('public-profile:cancellation-rate', { rate: toPercent(cancelStats.cancellationRate) })}
        />
      )}
    </View>
  )
}

function Entry({ icon, text }: { icon: IconKind; text: string }) {
  return (
    <View style={styles.entry}>
      <Icon kind={icon} size={ICON_SIZE} color={colors.darkGray} />
      <TaggedText typography="p3" text={text} looks={LOOKS} style={styles.label} />
    </View>
  )
}

const styles = StyleSheet.create({
  entries: { gap: spacings.xxSmall, paddingTop: spacings.tiny },
  entry: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  label: { flex: 1 },
})
