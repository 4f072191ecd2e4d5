import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, Frame, LabelChip, Link, spacings, Text, TextButton, useHorizontalMargin } from '@/design'
import type { api } from '@/schema/api'

type Props = { coupon: api.Coupon; isApplied?: boolean; onApply?: (couponId: number) => void }

export function CouponItem({ coupon, isApplied, onApply }: Props) {
  const { t } = useTranslation()
  const { formatDate } = useDateTimeFormat()
  const helpCenter = useHelpCenter()
  const { id, name, description, terms, expire, appearance } = coupon
  const openTerms = () => helpCenter.openPath(HelpCenterUrlPaths.COUPON_INFO.dynamic(String(id)))

  return (
    <Frame
      withShadow
      role="group"
      accessibilityLabel={name}
      style={[styles.card, useHorizontalMargin()]}
      contentContainerStyle={[styles.content, { borderStartColor: appearance || colors.primary }]}
    >
      <Text typography="h3">{name}</Text>
      <Text typography="p3">
        {description}
        {terms !== '' && (
          <>
            {' '}
            <Link typography="p3" onPress={openTerms}>
              {t('coupons:terms')}
            </Link>
            {t('common:asterisk-symbol')}
          </>
        )}
      </Text>
      {/* A coupon that comes with an item has no end. */}
      {expire > 0 && (
        <Text typography="p3" color="mediumGray">
          {t('coupons:expires', { dateTime: formatDate(expire * 1000, DateFormat.DATETIME) })}
        </Text>
      )}
      {isApplied && <LabelChip title={t('coupons:applied')} style={styles.apply} />}
      {onApply && !isApplied && (
        <TextButton
          kind="filledPrimary"
          size="small"
          title={t('coupons:apply')}
          style={styles.apply}
          onPress={() => onApply(id)}
        />
      )}
    </Frame>
  )
}

const styles = StyleSheet.create({
  card: { marginVertical: spacings.tiny },
  content: { gap: spacings.micro, padding: spacings.xSmall, borderStartWidth: 4 },
  apply: { alignSelf: 'flex-start', marginTop: spacings.tiny },
})
