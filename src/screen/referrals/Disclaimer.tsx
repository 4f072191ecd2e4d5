import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import {
  COUPON_DURATION_IN_DAYS,
  REFERRAL_PROMOTION_END_DATE,
  REFERRAL_PROMOTION_START_DATE,
} from '@/core/account/referralConstants'
import { useAppDispatch } from '@/core/store/hooks'
import { Paths } from '@/core/web/paths'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { spacings, TaggedText, Text, useHorizontalPadding } from '@/design'
import { invitepage_terms_of_service_tap } from './referralEvents'
import { useReferringItemId } from './referralHooks'

export function Disclaimer() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const itemId = useReferringItemId()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  const { bottom } = useSafeAreaInsets()

  function openTermsOfService() {
    dispatch(invitepage_terms_of_service_tap.trackThunk({ itemId }))
    openURL(makeWebURL(Paths.TOS))
  }

  const start = t('invite:disclosure-start', {
    couponDuration: COUPON_DURATION_IN_DAYS,
    startDate: REFERRAL_PROMOTION_START_DATE,
    endDate: REFERRAL_PROMOTION_END_DATE,
  })

  return (
    <View style={[styles.terms, useHorizontalPadding(), { marginBottom: bottom }]}>
      <Text typography="p2" color="mediumGray" style={styles.centered}>
        {t('invite:disclosure-title')}
      </Text>
      <TaggedText
        typography="p4"
        color="mediumGray"
        text={`${start}<tos>${t('invite:vendaro-tos')}</tos>${t('invite:disclosure-end')}`}
        links={{ tos: openTermsOfService }}
        looks={{ tos: { typography: 'p4', color: 'primary' } }}
        style={styles.centered}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  terms: { gap: spacings.micro, paddingVertical: spacings.standard },
  centered: { textAlign: 'center' },
})
