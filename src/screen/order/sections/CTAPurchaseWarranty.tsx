import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useWeb } from '@/core/web/useWeb'
import { spacings, TextButton, useHorizontalMargin } from '@/design'
import { os_upgrade_warranty_already_purchased, os_upgrade_warranty_buy } from '../orderEvents'
import { addWarrantyDismissed, fetchWarrantyDismissed } from '../orderPreferences'
import { useOrder } from '../useOrder'

export function CTAPurchaseWarranty() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const margin = useHorizontalMargin()
  const { openURL } = useWeb()
  const { itemId, track } = useOrder()
  const url = useAppSelector((state) => state.entity.itemDetails[itemId]?.warrantyPlans[0]?.purchaseUrl)
  const isDismissed = useAppSelector((state) => state.orderStatus.warrantyDismissIds.includes(itemId))

  useEffect(() => {
    dispatch(fetchWarrantyDismissed())
  }, [dispatch])

  if (!url || isDismissed) return null

  const buy = () => {
    track(os_upgrade_warranty_buy)
    openURL(url)
  }
  const dismiss = () => {
    track(os_upgrade_warranty_already_purchased)
    dispatch(addWarrantyDismissed(itemId))
  }

  return (
    <View style={[styles.buttons, margin]}>
      <TextButton kind="outlinedPrimary" title={t('order-status:purchase-warranty')} onPress={buy} />
      <TextButton kind="text" title={t('order-status:dismiss-warranty')} onPress={dismiss} />
    </View>
  )
}

const styles = StyleSheet.create({
  buttons: { gap: spacings.micro, paddingBottom: spacings.tiny },
})
