import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAddressFormat, useNameFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useCopy } from '@/core/ui/useCopy'
import { useWeb } from '@/core/web/useWeb'
import { AttributedString, InfoListItem, SectionTitle, Spacer, spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useChangeLabel } from '../label/useCreateLabelFlow'
import { os_shipping_carrier_edit } from '../orderEvents'
import { useOrder } from '../useOrder'
import { ShippingCTA } from './ShippingCTA'

const ROW = { kind: 'horizontal', verticalPaddingKind: 'small' } as const

export function Shipping({ content }: { content: api.OrderStatusShippingContent }) {
  const { title, departingAddress, arrivalAddress, shippingClassInfo, ctaContent, shippingLabelCreation } = content
  return (
    <>
      <SectionTitle title={title} />
      <Spacer spacing="micro" />
      {departingAddress?.title ? <ShippingAddress data={departingAddress} /> : null}
      {arrivalAddress?.title ? <ShippingAddress data={arrivalAddress} /> : null}
      {shippingClassInfo?.shippingClassFormattedName ? (
        <ShippingCarrier data={shippingClassInfo} shippingLabelCreation={shippingLabelCreation} />
      ) : null}
      {ctaContent && (
        <ShippingCTA
          data={ctaContent}
          confirmationDialog={shippingLabelCreation?.confirmationDialog}
          shippingLabelPaperSizeOptions={content.shippingLabelPaperSizeOptions}
        />
      )}
      <Spacer spacing="xSmall" />
    </>
  )
}

function RowAction({ title, subject, onPress }: { title: string; subject: string; onPress: () => void }) {
  return (
    <TextButton
      kind="text"
      size="small"
      omitPadding
      title={title}
      accessibilityLabel={`${title}: ${subject}`}
      style={styles.action}
      onPress={onPress}
    />
  )
}

function ShippingAddress({
  data: { title, deliverAddressId, isEditable, isCopyable },
}: {
  data: api.OrderStatusDeliverAddress
}) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const copy = useCopy()
  const [names, addresses] = [useNameFormat(), useAddressFormat()]
  const address = useOrder().order?.deliverAddresses[deliverAddressId]
  if (!address) return null
  const text = `${names.format(address)}\n${addresses.format(address)}`

  return (
    <View style={styles.row}>
      <InfoListItem {...ROW} title={title} body={<Text typography="p2">{text}</Text>} style={styles.fill} />
      {isEditable && (
        <RowAction title={t('common:edit')} subject={title} onPress={() => navigation.push('AddressList')} />
      )}
      {isCopyable && (
        <RowAction title={t('common:copy')} subject={title} onPress={() => copy(text, t('order-status:address'))} />
      )}
    </View>
  )
}

type CarrierProps = { data: api.OrderStatusShippingClass; shippingLabelCreation?: api.ShippingLabelCreation | null }

function ShippingCarrier({ data, shippingLabelCreation }: CarrierProps) {
  const { text, textLinkActions, subText, subTextLinkActions, isEditable, availableShippingClassIds } = data
  const { t } = useTranslation()
  const { openURL } = useWeb()
  const { track } = useOrder()
  const changeLabel = useChangeLabel()

  const opening = (actions: api.OrderStatusShippingClass.LinkAction[]) => (index: number) => {
    const action = actions[index]
    if (action?.kind === api.OrderStatusShippingClass.LinkAction.Kind.Kind_WEB) openURL(action.url)
  }

  function edit() {
    track(os_shipping_carrier_edit)
    changeLabel({ suggestedShippingClassIds: [], availableShippingClassIds, shippingLabelCreation })
  }

  const title = t('order-status:carrier')
  const body = (
    <>
      {text?.string ? <AttributedString value={text} typography="p2" onLinkPress={opening(textLinkActions)} /> : null}
      {subText?.string ? (
        <AttributedString
          value={subText}
          typography="p3"
          style={styles.subText}
          onLinkPress={opening(subTextLinkActions)}
        />
      ) : null}
    </>
  )
  return (
    <View style={styles.row}>
      <InfoListItem {...ROW} title={title} body={body} style={styles.fill} />
      {isEditable && <RowAction title={t('common:edit')} subject={title} onPress={edit} />}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  fill: { flex: 1 },
  action: { marginTop: spacings.tiny, marginEnd: spacings.xSmall },
  subText: { marginTop: spacings.micro },
})
