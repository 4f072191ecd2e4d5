import { useTranslation } from 'react-i18next'
import type { StyleProp, ViewStyle } from 'react-native'
import { TextButton } from '@/design'

// Plain buttons stand in for the providers' own, which come with their contracts.
type Props = { style?: StyleProp<ViewStyle>; onPress: () => void }

export function ConnectToPayPalButton(props: Props) {
  const { t } = useTranslation()
  return <TextButton kind="filledPrimary" title={t('accessibility:connect-to-paypal')} {...props} />
}

export function ConnectToVenmoButton(props: Props) {
  const { t } = useTranslation()
  return <TextButton kind="filledPrimary" title={t('accessibility:connect-to-venmo')} {...props} />
}
