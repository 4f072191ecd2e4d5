import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAddressFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useStayOpen } from '@/core/navigation/useStayOpen'
import { FormScreen } from '@/core/ui/FormScreen'
import { RadioRow } from '@/core/ui/RadioRow'
import { colors, Icon, LoadingStateOverlay, SectionTitle, spacings, Text, TextButton } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { useStoreAddress } from './useStoreAddress'

export function AddressEditVerificationScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { format } = useAddressFormat()
  const storeAddress = useStoreAddress()
  const { isBusy, run } = useBusyAction()
  const { message, inputAddress, modifiedAddress } = useAppRouteParams('AddressEditVerification')
  useStayOpen(isBusy)
  const [chosen, setChosen] = useState(modifiedAddress)

  const footer = (
    <>
      <TextButton
        kind="filledPrimary"
        title={t('common:save')}
        disabled={!chosen}
        onPress={() => chosen && run(() => storeAddress(chosen, { forceToRegister: true }))}
      />
      <TextButton kind="textSubtle" title={t('common:edit')} onPress={() => navigation.navigate('AddressEdit')} />
    </>
  )

  return (
    <FormScreen footer={footer} contentStyle={styles.content}>
      <Text typography="h1" accessibilityRole="header">
        {t('address:check-address')}
      </Text>
      <Text typography="p3">{message}</Text>
      <View role="radiogroup" style={styles.fullWidth}>
        {inputAddress && (
          <>
            <SectionTitle title={t('address:address-entered')} />
            <RadioRow
              isSelected={chosen === inputAddress}
              end={<Icon kind="warning_filled_24" color={colors.negative} />}
              onPress={() => setChosen(inputAddress)}
            >
              <Text typography="p2">{format(inputAddress)}</Text>
            </RadioRow>
          </>
        )}
        {modifiedAddress && (
          <>
            <SectionTitle title={t('address:address-suggested')} />
            <RadioRow isSelected={chosen === modifiedAddress} onPress={() => setChosen(modifiedAddress)}>
              <Text typography="p2">{format(modifiedAddress)}</Text>
              <Text typography="p4" color="mediumGray">
                {t('address:address-suggested-footnote')}
              </Text>
            </RadioRow>
          </>
        )}
      </View>
      {isBusy && <LoadingStateOverlay kind={{ name: 'standard', fullscreen: true }} />}
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  content: { gap: spacings.tiny },
  fullWidth: { marginHorizontal: -spacings.xSmall },
})
