import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getOrderReceipt } from '@/core/api/endpoints/order'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { Boundary } from '@/core/ui/Boundary'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { Divider, READABLE_WIDTH, RefreshControl } from '@/design'
import { api } from '@/schema/api'
import { OrderDetailsFooterContents } from './OrderDetailsFooterContents'
import type { Receipt } from './orderReceiptSlice'
import {
  OrderDetailsAdditionalContent,
  OrderDetailsOrderItemsContent,
  OrderDetailsSummaryContent,
} from './ReceiptSections'

const { Kind } = api.ReceiptComponent

export function OrderDetailsScreen() {
  const { itemId } = useAppRouteParams('OrderDetails')
  const { bottom } = useSafeAreaInsets()
  const receipt = useLoadable({
    select: (state) => state.orderReceipt[itemId],
    load: () => getOrderReceipt({ itemId }),
    subject: itemId,
    freshFor: Number.POSITIVE_INFINITY,
  })

  return (
    <LoadableView loadable={receipt}>
      {(data) => (
        <ScrollView
          testID="receipt"
          contentContainerStyle={[styles.page, { paddingBottom: bottom }]}
          refreshControl={<RefreshControl refreshing={false} onRefresh={() => receipt.refresh()} />}
        >
          {data.layout.components.map((component, place) => (
            <Boundary key={component.id || place}>
              <Section component={component} receipt={data} />
            </Boundary>
          ))}
        </ScrollView>
      )}
    </LoadableView>
  )
}

/** Nothing for an unknown kind, or an index outside its list. */
function Section({ component: { kind, index }, receipt }: { component: api.ReceiptComponent; receipt: Receipt }) {
  const { orderItemContents, summaryContents, additionalContents, footerContents } = receipt.contents
  const [items, summary, fields, footer] = [
    orderItemContents[index],
    summaryContents[index],
    additionalContents[index],
    footerContents[index],
  ]

  if (kind === Kind.Kind_ORDER_ITEMS && items)
    return <OrderDetailsOrderItemsContent content={items} paymentMethods={receipt.paymentMethods} />
  if (kind === Kind.Kind_SUMMARY && summary) return <OrderDetailsSummaryContent content={summary} />
  if (kind === Kind.Kind_ADDITIONAL_CONTENT && fields)
    return <OrderDetailsAdditionalContent content={fields} deliverAddresses={receipt.deliverAddresses} />
  if (kind === Kind.Kind_FOOTER && footer) return <OrderDetailsFooterContents content={footer} />
  return kind === Kind.Kind_DIVIDER ? <Divider width="thick" /> : null
}

const styles = StyleSheet.create({
  page: { width: '100%', maxWidth: READABLE_WIDTH, alignSelf: 'center' },
})
