import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { makeSelectDefaultAddress } from '@/core/address/addressSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { FormScreen, fullWidthForm } from '@/core/ui/FormScreen'
import { colors, Divider, spacings, Text, TextButton, useHorizontalPadding } from '@/design'
import type { api } from '@/schema/api'
import { LocalDefaultAddress } from './LocalDefaultAddress'
import { LocalTrustAndVerification } from './LocalTrustAndVerification'
import type { ContactChannel } from './useContactChannels'

type Props = {
  submitButtonLabel: string
  onSubmitButtonPress: (address: api.DeliverAddress) => void
  onTurnOn?: (channel: ContactChannel) => void
}

/** What a seller puts in place for local delivery. Only the address is a must. */
export function LocalConfigLayout({ submitButtonLabel, onSubmitButtonPress, onTurnOn }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const address = useMemoizedAppSelector(makeSelectDefaultAddress)
  const submit = () => address && navigation.isFocused() && onSubmitButtonPress(address)

  return (
    <FormScreen
      contentStyle={fullWidthForm}
      footer={<TextButton kind="filledPrimary" title={submitButtonLabel} disabled={!address} onPress={submit} />}
    >
      <LocalTrustHeader />
      <LocalDefaultAddress title={t('local-delivery:setup.pickup-address')} />
      <Divider width="thick" />
      <LocalTrustAndVerification onTurnOn={onTurnOn} />
    </FormScreen>
  )
}

function LocalTrustHeader() {
  const { t } = useTranslation()
  return (
    <Text typography="p2" style={[styles.band, useHorizontalPadding()]}>
      {t('local-delivery:trust-header')}
    </Text>
  )
}

const styles = StyleSheet.create({
  band: { paddingVertical: spacings.xSmall, backgroundColor: colors.primaryHighlight },
})
