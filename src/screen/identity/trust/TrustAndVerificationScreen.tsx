import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { FacebookBadge } from '@/core/account/providerLogos'
import { type OwnRecords, useOwnRecords } from '@/core/account/useOwnRecords'
import { APIError } from '@/core/api/apiError'
import { getUserSelf } from '@/core/api/endpoints/user'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { formatPhoneNumber } from '@/core/format/contact'
import {
  makeSelectGovernmentIdIsInReview,
  makeSelectGovernmentIdIsVerified,
} from '@/core/identity/governmentIdVerificationSlice'
import { VerificationProgress } from '@/core/identity/VerificationProgress'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useAlert } from '@/core/ui/useAlert'
import { Divider, Illustration, ListDivider, spacings, startSizes, Text } from '@/design'
import idArt from '@/design/art/spot-id.svg'
import mailArt from '@/design/art/spot-mail.svg'
import phoneArt from '@/design/art/spot-phone.svg'
import { verifyFacebook } from '@/screen/sign-in/social/facebookOperations'
import { useBusyAction } from '@/util/useBusyAction'
import { VerificationTableCell } from './VerificationTableCell'

export const TrustAndVerificationScreen = forSignedInUser(() => (
  <LoadableView loadable={useOwnRecords()}>
    {(records) => (
      <ScrollView>
        <ProgressHeader />
        <Divider />
        <VerificationTableItems {...records} />
      </ScrollView>
    )}
  </LoadableView>
))

function ProgressHeader() {
  const { t } = useTranslation()
  return (
    <View style={styles.header}>
      <Text typography="h2" accessibilityRole="header">
        {t('trust-and-verification:header-main-text')}
      </Text>
      <Text typography="p2">{t('trust-and-verification:header-subtext')}</Text>
      <VerificationProgress />
    </View>
  )
}

const drawing = (source: number) => <Illustration source={source} size={startSizes.small} />

function VerificationTableItems({ self, profile }: OwnRecords) {
  const { t } = useTranslation()
  const { navigate } = useAppNavigation()
  const isIdVerified = useMemoizedAppSelector(makeSelectGovernmentIdIsVerified)
  const isIdInReview = useMemoizedAppSelector(makeSelectGovernmentIdIsInReview)
  const verifyWithFacebook = useFacebookVerification()

  return (
    <>
      <VerificationTableCell
        icon={drawing(mailArt)}
        title={t('trust-and-verification:email')}
        subtext={self.email}
        isVerified={profile.emailVerified}
        onVerifyPress={() => navigate('EmailVerification')}
      />
      <ListDivider />
      <VerificationTableCell
        icon={drawing(phoneArt)}
        title={t('trust-and-verification:phone')}
        subtext={formatPhoneNumber(self.phoneNumber)}
        isVerified={profile.phoneVerified}
        onVerifyPress={() => navigate('PhoneVerification')}
      />
      <ListDivider />
      <VerificationTableCell
        icon={drawing(idArt)}
        title={t('trust-and-verification:government-id')}
        subtext={t('trust-and-verification:unlock-instant-pay')}
        showHelpLink
        isVerified={isIdVerified}
        isUnderReview={isIdInReview}
        onVerifyPress={() => navigate('GovernmentIdVerification', { kycTrigger: 'user' })}
      />
      <Divider />
      <Text typography="p2" color="mediumGray" accessibilityRole="header" style={styles.optional}>
        {t('trust-and-verification:optional-verification')}
      </Text>
      <VerificationTableCell
        icon={<FacebookBadge size={40} />}
        title={t('trust-and-verification:facebook')}
        isVerified={profile.facebookVerified}
        onVerifyPress={verifyWithFacebook}
      />
    </>
  )
}

function useFacebookVerification() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { run } = useBusyAction()

  return () =>
    run(async () => {
      const result = await dispatch(verifyFacebook())
      if (verifyFacebook.fulfilled.match(result)) return dispatch(getUserSelf())
      const { payload, meta } = result
      if (meta.aborted || (payload instanceof APIError && payload.globalException)) return undefined
      const fallback = t('trust-and-verification:fb-unknown-error')
      return showAlert({ message: payload instanceof APIError ? toFriendlyErrorMessage(payload, fallback) : fallback })
    })
}

const styles = StyleSheet.create({
  header: { gap: spacings.tiny, padding: spacings.xSmall, paddingBottom: spacings.standard },
  optional: { paddingHorizontal: spacings.xSmall, paddingTop: spacings.standard },
})
