/*
 * Shows Vendaro's own terms through TermsText, with the addresses taken from Paths and no checkbox
 * to tick.
 */
import { useTranslation } from 'react-i18next'
import { Paths } from '@/core/web/paths'
import { TermsText } from './TermsText'

export function VendaroTerms({ testID }: { testID?: string }) {
  const { t } = useTranslation()
  return (
    <TermsText
      text={t('local-delivery:terms-privacy-policy-vendaro')}
      businessName={t('common:vendaro')}
      termsURL={Paths.TOS}
      privacyURL={Paths.PRIVACY_POLICY}
      color="mediumGray"
      testID={testID}
    />
  )
}
