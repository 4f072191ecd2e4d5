import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormattedCountdown } from '@/core/format/dateTimeHooks'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useAppDispatch } from '@/core/store/hooks'
import { colors, Frame, Icon, PlatformPressable, SectionTitle, spacings, TaggedText, Text } from '@/design'
import type { api } from '@/schema/api'
import { buy_portal_promotions_tap, buy_portal_promotions_view } from './buyPortalEvents'
import { PagedCarousel } from './PagedCarousel'

type Coupon = api.HomeCardContent.Coupon

export function CouponSection({ title, coupons }: { title: string; coupons: Coupon[] }) {
  const dispatch = useAppDispatch()
  const [page, setPage] = useState(0)

  useEffect(() => {
    dispatch(buy_portal_promotions_view.trackThunk())
  }, [dispatch])

  const keyCouponExtractor = ({ expire }: Coupon, position: number) =>
    coupons.findIndex((other) => other.expire === expire) === position ? String(expire) : `${expire}-${position}`

  return (
    <View>
      {title !== '' && <SectionTitle title={title} style={styles.title} />}
      <PagedCarousel
        pages={coupons}
        currentPage={Math.min(page, coupons.length - 1)}
        hasDots={coupons.length > 1}
        keyExtractor={keyCouponExtractor}
        renderPage={renderCouponItem}
        onPageChange={setPage}
      />
    </View>
  )
}

const renderCouponItem = (coupon: Coupon) => <CouponItem coupon={coupon} />

function CouponItem({ coupon }: { coupon: Coupon }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { handle } = useDeepLinking('CouponItem')
  const countdown = useFormattedCountdown({ timestamp: coupon.expire * 1000, format: 'short' })

  function open() {
    dispatch(buy_portal_promotions_tap.trackThunk())
    handle(coupon.link)
  }

  return (
    <Frame withShadow style={styles.frame}>
      <PlatformPressable style={styles.coupon} onPress={open}>
        <View style={styles.nameRow}>
          <Text typography="h4" style={styles.name}>
            {coupon.name}
          </Text>
          {countdown ? (
            <View style={styles.countdown}>
              <Icon kind="clock_16" />
              <TaggedText typography="p3" style={styles.time} text={t('home:coupon-expiration', { countdown })} />
            </View>
          ) : null}
        </View>
        <Text typography="p3">{coupon.description}</Text>
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  title: { paddingBottom: 0 },
  frame: { flexGrow: 1 },
  coupon: {
    flexGrow: 1,
    gap: spacings.micro,
    padding: spacings.xSmall,
    borderStartWidth: spacings.micro,
    borderColor: colors.primary,
  },
  nameRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacings.micro,
  },
  name: { flexShrink: 1 },
  countdown: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: spacings.micro },
  time: { flexShrink: 1 },
})
