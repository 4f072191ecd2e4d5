import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAddressFormat } from '@/core/format/contactHooks'
import { ErrorText, ListDivider, spacings, Text, TextButton, useHorizontalPadding } from '@/design'
import type { api } from '@/schema/api'

type Props = {
  title: string
  description?: string
  /** Stands in the place of an empty description. */
  placeholder?: string
  errorMessage?: string
  onEditPress?: () => void
}

export function LocalDeliveryDetailsListItem({ title, description, placeholder, errorMessage, onEditPress }: Props) {
  const { t } = useTranslation()
  return (
    <View>
      <View style={[styles.block, useHorizontalPadding()]}>
        <Text typography="h6">{title}</Text>
        <View style={styles.line}>
          <Text typography="p2" color={description ? 'darkGray' : 'mediumGray'} style={styles.description}>
            {description || placeholder}
          </Text>
          {onEditPress && (
            <TextButton
              kind="text"
              omitPadding
              title={t('common:edit')}
              accessibilityLabel={t('local-delivery:edit-label', { subject: title })}
              onPress={onEditPress}
            />
          )}
        </View>
        {errorMessage ? <ErrorText>{errorMessage}</ErrorText> : null}
      </View>
      <ListDivider />
    </View>
  )
}

type AddressProps = Pick<Props, 'errorMessage' | 'onEditPress'> & { address: api.DeliverAddress | undefined }

/** Without an address there is nothing for an error to be about. */
export function AddressListItem({ address, errorMessage, onEditPress }: AddressProps) {
  const { t } = useTranslation()
  const { format } = useAddressFormat()
  const description =
    address &&
    t('local-delivery:location-details.seller-contact-info-format', {
      firstName: address.firstName,
      familyName: address.familyName,
      address: format(address),
    })
  return (
    <LocalDeliveryDetailsListItem
      title={t('local-delivery:location-details.address')}
      description={description}
      placeholder={t('local-delivery:location-details.no-address')}
      errorMessage={address && errorMessage}
      onEditPress={onEditPress}
    />
  )
}

const styles = StyleSheet.create({
  block: { gap: spacings.micro, paddingVertical: spacings.xSmall },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: spacings.xSmall },
  description: { flex: 1 },
})
