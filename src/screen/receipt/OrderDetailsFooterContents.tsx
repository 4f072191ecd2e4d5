import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useWeb } from '@/core/web/useWeb'
import { AttributedString, spacings, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { useOrder } from '@/screen/order/useOrder'

const order_details_contact_us = createTrackEvent<{ itemId: string; sellerId: string; buyerId?: string }>(
  TrackEventIds.ORDER_DETAILS_CONTACT_US,
  (request, { buyerId, ...ids }) => Object.assign(request, ids, buyerId && { buyerId }),
)

export function OrderDetailsFooterContents({
  content: { description, descriptionLinkActions },
}: {
  content: api.ReceiptFooterContent
}) {
  const dispatch = useAppDispatch()
  const margin = useHorizontalMargin()
  const { openURL } = useWeb()
  const { itemId, order } = useOrder()
  const buyerId = order?.buyerId
  const sellerId = useAppSelector((state) => state.entity.items[itemId]?.sellerId)

  useEffect(() => {
    if (!buyerId) dispatch(getOrderStatusDetails({ id: itemId }))
  }, [dispatch, buyerId, itemId])

  function openLink(index: number) {
    const action = descriptionLinkActions[index]
    if (action?.kind !== api.ReceiptFooterContent.LinkAction.Kind.Kind_URL) return
    if (sellerId) dispatch(order_details_contact_us.trackThunk({ itemId, sellerId, buyerId }))
    openURL(action.url)
  }

  return (
    description && (
      <AttributedString value={description} typography="h6" style={[styles.text, margin]} onLinkPress={openLink} />
    )
  )
}

const styles = StyleSheet.create({
  text: { textAlign: 'center', paddingVertical: spacings.standard },
})
