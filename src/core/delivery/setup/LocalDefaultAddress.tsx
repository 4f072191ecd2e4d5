import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { makeSelectDefaultAddress } from '@/core/address/addressSelectors'
import { useAddresses } from '@/core/address/useAddresses'
import { logOnError } from '@/core/api/logOnError'
import { useAddressFormat, useNameFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { AddRow } from '@/core/ui/AddRow'
import { ListItem, LoadingState, SectionTitle, spacings, Text, TextButton } from '@/design'
import { LoadProblem } from './LoadProblem'

export function LocalDefaultAddress({ title, footer }: { title: string; footer?: ReactNode }) {
  return (
    <View>
      <SectionTitle title={title} textProps={{ typography: 'h5' }} />
      <DefaultAddress />
      {footer}
    </View>
  )
}

function DefaultAddress() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const nameFormat = useNameFormat()
  const addressFormat = useAddressFormat()
  const address = useMemoizedAppSelector(makeSelectDefaultAddress)
  const { data, status, refresh } = useAddresses({ isEnabled: !address, onError: logOnError })
  const openAddresses = () => navigation.navigate('AddressList')

  if (!address) {
    if (data) return <AddRow title={t('address:add-new')} onPress={openAddresses} />
    if (status === 'failed') return <LoadProblem message={t('local-delivery:setup.address-failed')} onRetry={refresh} />
    return (
      <View style={styles.loading}>
        <LoadingState size="small" />
      </View>
    )
  }
  return (
    <ListItem
      style={styles.row}
      bodyContent={
        <>
          <Text typography="p2">{nameFormat.format(address)}</Text>
          <Text typography="p2">{addressFormat.format(address)}</Text>
        </>
      }
      endContent={
        <TextButton
          kind="text"
          size="small"
          omitPadding
          title={t('common:edit')}
          accessibilityLabel={t('local-delivery:edit-label', { subject: t('local-delivery:location-details.address') })}
          onPress={openAddresses}
        />
      }
    />
  )
}

const styles = StyleSheet.create({
  row: { paddingTop: spacings.tiny, paddingBottom: spacings.xSmall },
  loading: { alignItems: 'center', padding: spacings.standard },
})
