/*
 * Draws the checkbox row for a delivery partner's terms, with an error line beneath it. Neither
 * component keeps the tick: isChecked comes down from the caller, and a press goes back up through
 * onChange as the opposite value, so the box moves only once the caller passes the new value.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { Checkbox, ErrorText, spacings } from '@/design'
import type { api } from '@/schema/api'
import { TermsText } from './TermsText'

type Props = {
  partner: api.LocalDeliveryPartner
  isChecked: boolean
  showError?: boolean
  onChange: (isChecked: boolean) => void
}

/**
 * The error needs both showError and an unticked box, so a caller can leave showError on and the
 * message still goes as soon as the box is ticked.
 */
export function CheckoutLocalTos({ partner, isChecked, showError, onChange }: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.block}>
      <VendaroDeliveryPartnerTerms
        partnerName={partner.name}
        termsServiceURL={partner.tos?.termsUrl ?? ''}
        privacyPolicyURL={partner.tos?.privacyUrl ?? ''}
        isChecked={isChecked}
        onTermChecked={() => onChange(!isChecked)}
      />
      {showError && !isChecked && <ErrorText>{t('local-delivery:terms-not-agreed')}</ErrorText>}
    </View>
  )
}

type TermsProps = {
  partnerName: string
  termsServiceURL: string
  privacyPolicyURL: string
  isChecked: boolean
  onTermChecked: () => void
}

/**
 * onTermChecked carries no value: CheckoutLocalTos works out the new one from isChecked.
 */
function VendaroDeliveryPartnerTerms({ partnerName, isChecked, onTermChecked, ...urls }: TermsProps) {
  const { t } = useTranslation()
  return (
    <View style={styles.row}>
      <Checkbox
        checked={isChecked}
        accessibilityLabel={t('local-delivery:agree-label', { partnerName })}
        onPress={onTermChecked}
      />
      <TermsText
        text={t('local-delivery:terms-privacy-policy-agree', { partnerName })}
        businessName={partnerName}
        termsURL={urls.termsServiceURL}
        privacyURL={urls.privacyPolicyURL}
        style={styles.text}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: spacings.tiny },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  text: { flex: 1 },
})
