import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import type { Failure } from '@/core/store/loadable'
import { ErrorScreenOverlay } from '@/design'
import { api } from '@/schema/api'

const { CANCELED_ORDER, NOT_FOUND, ITEM_STATE_CHANGED } = api.Error.Code

/** Trying again wouldn't help. */
export const isOrderOver = (failure?: Failure): failure is Failure =>
  failure?.code === CANCELED_ORDER || failure?.code === NOT_FOUND || failure?.code === ITEM_STATE_CHANGED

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
