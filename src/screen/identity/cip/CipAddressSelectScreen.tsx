import { Fragment, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { getCip } from '@/core/api/endpoints/kyc'
import { useAddressFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { RadioRow } from '@/core/ui/RadioRow'
import { ListDivider, spacings, Text, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { AddressForm } from './CipFormScreen'

export const CipAddressSelectScreen = forSignedInUser(() => {
  const loadable = useLoadable({
    select: (state) => state.governmentIdVerification.cipAddresses,
    load: getCip,
    freshFor: Infinity,
  })

  return (
    <LoadableView loadable={loadable}>
      {(addresses) => (addresses.length > 0 ? <AddressChoice addresses={addresses} /> : <AddressForm />)}
    </LoadableView>
  )
})

function AddressChoice({ addresses }: { addresses: api.KycCipAddress[] }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { format } = useAddressFormat()
  const [chosen, setChosen] = useState(0)
  const labels = [...addresses.map(format), t('cip:another-address')]

  const proceed = () => navigation.navigate('CipForm', { address: addresses[chosen] })

  return (
    <FormScreen footer={<TextButton kind="filledPrimary" title={t('common:next')} onPress={proceed} />}>
      <Text typography="p2">{t('cip:choose-address')}</Text>
      <View role="radiogroup" style={styles.rows}>
        {labels.map((label, index) => (
          <Fragment key={label}>
            {index > 0 && <ListDivider />}
            <RadioRow isSelected={index === chosen} onPress={() => setChosen(index)}>
              <Text typography="p2">{label}</Text>
            </RadioRow>
          </Fragment>
        ))}
      </View>
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  rows: { marginHorizontal: -spacings.xSmall, marginTop: -spacings.xxSmall },
})
