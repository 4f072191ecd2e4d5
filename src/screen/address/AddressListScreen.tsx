import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useLogin } from '@/core/account/useLogin'
import { AddressLines } from '@/core/address/AddressLines'
import { AddRow } from '@/core/ui/AddRow'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { MoreOptionsMenu } from '@/core/ui/MoreOptionsMenu'
import { RadioRow } from '@/core/ui/RadioRow'
import { LabelChip, ListDivider, ListZeroState, LoadingStateOverlay, spacings } from '@/design'
import deliveryToDoor from '@/design/art/delivery-to-door.svg'
import type { api } from '@/schema/api'
import { useAddressList } from './useAddressList'

export function AddressListScreen() {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const list = useAddressList()

  return (
    <LoadableView loadable={list.addresses}>
      {(addresses) => (
        <>
          <ScrollView contentContainerStyle={{ paddingBottom: bottom }}>
            {addresses.map((address) => (
              <Fragment key={address.id}>
                <AddressListAddress
                  address={address}
                  isSelected={address.id === list.selectedId}
                  onPress={list.choose}
                  onEdit={list.edit}
                  onDelete={list.askToDelete}
                />
                <ListDivider />
              </Fragment>
            ))}
            <AddressListAddNew disabled={list.isBusy} onPress={list.add} />
            {addresses.length === 0 && (
              <ListZeroState art={deliveryToDoor} headline={t('address:empty')} body={t('address:empty-description')} />
            )}
          </ScrollView>
          {list.isBusy && <LoadingStateOverlay />}
        </>
      )}
    </LoadableView>
  )
}

type RowProps = { address: api.DeliverAddress; isSelected: boolean } & Record<
  'onPress' | 'onEdit' | 'onDelete',
  (address: api.DeliverAddress) => void
>

function AddressListAddress({ address, isSelected, onPress, onEdit, onDelete }: RowProps) {
  const { t } = useTranslation()
  const menu = (
    <MoreOptionsMenu
      menuOptions={[
        { label: t('common:edit'), onPress: () => onEdit(address) },
        { label: t('common:delete'), destructive: true, onPress: () => onDelete(address) },
      ]}
      accessibilityLabel={t('address:options-of', { street: address.address1 })}
      style={styles.menu}
    />
  )

  return (
    <RadioRow isSelected={isSelected} end={menu} onPress={() => onPress(address)}>
      <AddressLines address={address} />
      {address.isDefault && <LabelChip title={t('address:default')} style={styles.chip} />}
    </RadioRow>
  )
}

function AddressListAddNew({ disabled, onPress }: { disabled: boolean; onPress: () => void }) {
  const { t } = useTranslation()
  const { login } = useLogin()
  return <AddRow title={t('address:add-new')} disabled={disabled} onPress={() => login(onPress)} />
}

const styles = StyleSheet.create({
  menu: { marginEnd: -3 },
  chip: { marginTop: spacings.micro },
})
