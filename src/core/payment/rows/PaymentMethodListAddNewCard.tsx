import { use } from 'react'
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { AddRow } from '@/core/ui/AddRow'
import { InstantPaySelectCardContext } from '../paymentContexts'
import { useMethodRow } from './useMethodRow'

export function PaymentMethodListAddNewCard({ testID }: { testID?: string }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { login } = useLogin()
  const { checkout, setPayLater, returnToCheckout } = useMethodRow()
  const paymentType = checkout ? 'checkout' : 'default'
  const type = use(InstantPaySelectCardContext) ? 'instantPay' : paymentType

  function addCardComplete() {
    setPayLater(false)
    returnToCheckout()
  }

  const open = () => login(() => navigation.navigate('PaymentMethodAddCard', { type, addCardComplete }))
  return <AddRow title={t('payment:add-new-card')} testID={testID} onPress={open} />
}
