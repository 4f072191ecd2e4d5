import { useTranslation } from 'react-i18next'
import { useAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { TextButton } from '@/design'
import { api } from '@/schema/api'

export function TrustAndVerificationHeaderEnd() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return (
    <TextButton
      kind="text"
      omitPadding
      title={t('trust-and-verification:help')}
      onPress={() => openPath(HelpCenterUrlPaths.ARTICLE.PROFILE_VERIFICATIONS)}
    />
  )
}

export function GovernmentIdVerificationHeaderEnd() {
  const needsNoHelp = useAppSelector(
    ({ system, governmentIdVerification }) =>
      system.isRootedDevice ||
      governmentIdVerification.verificationStatus.data ===
        api.KycRequestVerificationStatus.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_SUCCESS,
  )
  return needsNoHelp ? null : <TrustAndVerificationHeaderEnd />
}
