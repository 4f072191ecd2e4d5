import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAddressFormat, useNameFormat } from '@/core/format/contactHooks'
import { PaymentMethodBody } from '@/core/payment/PaymentMethodBody'
import { useCopy } from '@/core/ui/useCopy'
import {
  AttributedString,
  Image,
  ListDivider,
  ListItem,
  spacings,
  Text,
  TextButton,
  useHorizontalMargin,
} from '@/design'
import { api } from '@/schema/api'
import type { Receipt } from './orderReceiptSlice'

function ItemRows({ items }: { items: api.ReceiptOrderItem[] }) {
  return items.map(({ attributedName, attributedPrice }, place) =>
    attributedName ? (
      <ListItem
        key={place}
        accessible
        style={styles.line}
        bodyContent={<AttributedString value={attributedName} typography="p2" />}
        endContent={attributedPrice && <AttributedString value={attributedPrice} typography="p2" />}
      />
    ) : null,
  )
}

type ItemsProps = { content: api.ReceiptOrderItemsContent } & Pick<Receipt, 'paymentMethods'>

export function OrderDetailsOrderItemsContent({
  content: { header, orderItems, paymentMethodIds },
  paymentMethods,
}: ItemsProps) {
  const { t } = useTranslation()
  const margin = useHorizontalMargin()

  return (
    <View style={styles.section}>
      {header && (
        <AttributedString value={header} typography="h6" accessibilityRole="header" style={[styles.line, margin]} />
      )}
      <ItemRows items={orderItems} />
      {paymentMethodIds.length > 0 && (
        <Text typography="h6" accessibilityRole="header" style={[styles.line, styles.methods, margin]}>
          {t('order-details:payment-method', { count: paymentMethodIds.length })}
        </Text>
      )}
      {paymentMethodIds.map((id) => {
        const method = paymentMethods[id]
        return method && <ListItem key={id} style={styles.line} bodyContent={<PaymentMethodBody method={method} />} />
      })}
    </View>
  )
}

export function OrderDetailsSummaryContent({
  content: { lineItems, orderItems },
}: {
  content: api.ReceiptSummaryContent
}) {
  return (
    <View style={styles.section}>
      {lineItems.map(({ imageUrl: uri, attributedName, attributedPrice, subText }, place) =>
        attributedName ? (
          <ListItem
            key={place}
            style={styles.item}
            startContent={<Image source={{ uri }} urlTemplate="thumbnail" style={styles.photo} />}
            bodyContent={
              <>
                <AttributedString value={attributedName} typography="p3" />
                {attributedPrice && <AttributedString value={attributedPrice} typography="h6" />}
                {subText && <AttributedString value={subText} typography="p3" color="mediumGray" />}
              </>
            }
          />
        ) : null,
      )}
      <ItemRows items={orderItems} />
    </View>
  )
}

type FieldsProps = { content: api.ReceiptAdditionalContent } & Pick<Receipt, 'deliverAddresses'>

export function OrderDetailsAdditionalContent({ content, deliverAddresses }: FieldsProps) {
  const { t } = useTranslation()
  const margin = useHorizontalMargin()
  const copy = useCopy()
  const [names, addresses] = [useNameFormat(), useAddressFormat()]

  function drawValue({ kind, text, deliverAddressId }: api.ReceiptAdditionalContent.Field) {
    const { Kind_TEXT, Kind_ADDRESS } = api.ReceiptAdditionalContent.Field.Kind
    const address = kind === Kind_ADDRESS && deliverAddresses[deliverAddressId]
    if (address) return <Text typography="p2">{`${names.format(address)}\n${addresses.format(address)}`}</Text>
    return kind === Kind_TEXT && text && <AttributedString value={text} typography="p2" />
  }

  return content.fields.map((field, place) => {
    const { title, text, isCopyable } = field
    const copyButton = isCopyable && text && (
      <TextButton
        kind="text"
        size="small"
        omitPadding
        title={t('common:copy')}
        accessibilityLabel={`${t('common:copy')}: ${title}`}
        onPress={() => copy(text.string, title)}
      />
    )
    return (
      <View key={place}>
        <View style={styles.section}>
          <Text typography="p2" color="mediumGray" style={margin}>
            {title}
          </Text>
          {text && <ListItem style={styles.value} bodyContent={drawValue(field)} endContent={copyButton} />}
        </View>
        <ListDivider />
      </View>
    )
  })
}

const styles = StyleSheet.create({
  section: { paddingVertical: spacings.xSmall },
  line: { paddingVertical: spacings.micro },
  methods: { marginTop: spacings.xxSmall },
  item: { paddingTop: 0, paddingBottom: spacings.xxSmall },
  photo: { width: spacings.xLarge, height: spacings.xLarge, borderRadius: spacings.nano },
  value: { paddingVertical: 0 },
})
