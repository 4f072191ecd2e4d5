import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { useCipGlobalDialog } from '@/core/identity/useCipGlobalDialog'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { Bubble, spacings, startSizes, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { NoteWithLink } from '../NoteWithLink'

const { CipVerificationStatus_REQUIRED, CipVerificationStatus_IN_PROGRESS } = api.Item.CipVerificationStatus

export function CipBubble({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const margin = useHorizontalMargin()
  const { id } = useCheckoutContext()
  const { showInProgressDialog } = useCipGlobalDialog()
  const status = useAppSelector((state) => state.entity.items[itemId]?.cipVerificationStatus)
  const startedAt = useRef<number>(undefined)

  useFocusEffect(
    useCallback(() => {
      if (startedAt.current) dispatch(checkoutSlice.actions.requestRefresh({ id, timestamp: startedAt.current }))
    }, [dispatch, id]),
  )
  if (!status) return null

  function verify() {
    if (status === CipVerificationStatus_IN_PROGRESS) showInProgressDialog()
    if (status !== CipVerificationStatus_REQUIRED) return
    startedAt.current = Date.now()
    navigation.navigate('CipVerification')
  }

  return (
    <Bubble kind="filledGray" triangleOffset={startSizes.regular / 2} style={[styles.bubble, margin]}>
      <NoteWithLink
        text={t('cip:checkout-warning')}
        linkText={t('cip:checkout-link')}
        linkColor="primary"
        onPress={verify}
      />
    </Bubble>
  )
}

const styles = StyleSheet.create({
  bubble: { marginBottom: spacings.xSmall, paddingHorizontal: spacings.xxSmall, paddingVertical: spacings.micro },
})
