import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { ErrorScreenOverlay } from '@/design'

/** In place of an order's screen whose order, or step, is no more. */
export function OrderOver({ message }: { message: string }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <ErrorScreenOverlay
      errorHeadline={t('order-status:no-order')}
      errorMessageBody={message}
      ctaButtonProps={{ title: t('common:go-back'), onPress: () => navigation.goBack() }}
    />
  )
}
