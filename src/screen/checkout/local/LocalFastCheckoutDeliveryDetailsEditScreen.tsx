import { useTranslation } from 'react-i18next'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen, fullWidthForm } from '@/core/ui/FormScreen'
import { Divider, TextButton } from '@/design'
import { LocalFastCheckoutDeliveryDetails } from './LocalFastCheckoutDeliveryDetails'
import { useBuyerPreferences } from './localCheckoutHooks'

export function LocalFastCheckoutDeliveryDetailsEditScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { checkoutId: id, editMode } = useAppRouteParams('LocalFastCheckoutDeliveryDetailsEdit')
  const form = useBuyerPreferences()

  function save() {
    if (!navigation.isFocused()) return
    const { saveFastCheckoutBuyerPreferences } = checkoutSlice.actions
    dispatch(saveFastCheckoutBuyerPreferences({ id, localFastCheckoutBuyerPreferences: form.preferences }))
    navigation.goBack()
  }

  const title = t('local-fast-checkout:save-changes')
  return (
    <FormScreen
      contentStyle={fullWidthForm}
      footer={<TextButton kind="filledPrimary" title={title} disabled={!form.hasEnoughWindows} onPress={save} />}
    >
      <Divider />
      <LocalFastCheckoutDeliveryDetails anchor="checkout" editMode={editMode} form={form} />
    </FormScreen>
  )
}
