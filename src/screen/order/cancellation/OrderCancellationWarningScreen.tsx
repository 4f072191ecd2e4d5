/*
 * Warns a seller about frequent cancellations before the order is really cancelled. Confirming
 * sends the reason and order from the route params through `useCancelTransactionWithLoading`,
 * which blocks the order while the request runs and opens the success screen if it works. If it
 * fails, the order is reloaded, and `useLeaveWhenMovedOn` calls `onDone` if its state has changed
 * by then.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Illustration, Link, spacings, Text, TextButton } from '@/design'
import sellerCancelsOften from '@/design/art/seller-cancels-often.svg'
import { selectIsOrderBlocked } from '../orderStatusSlice'
import { useCancelTransactionWithLoading } from './useCancelTransaction'
import { useLeaveWhenMovedOn } from './useLeaveWhenMovedOn'

export function OrderCancellationWarningScreen({ onDone }: { onDone: () => void }) {
  const { itemId, reasonId, orderId } = useAppRouteParams('OrderCancellationWarning')
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const cancelTransaction = useCancelTransactionWithLoading()
  // The cancelling hook sets this flag under the same `itemId`, so the form turns busy when the
  // request starts and is released when it ends, whatever the outcome.
  const isBlocked = useAppSelector((state) => selectIsOrderBlocked(state, itemId))
  useLeaveWhenMovedOn(onDone)
  // `isSeller` is fixed to true and travels on to the success screen, where it adds the button for
  // listing another item.
  const cancel = () => cancelTransaction({ itemId, cancelReasonId: reasonId, orderId, isSeller: true })

  // Going back is the filled button and confirming the plain one, so the emphasised choice keeps
  // the order.
  const footer = (
    <>
      <TextButton
        kind="filledPrimary"
        title={t('common:go-back')}
        onPress={() => navigation.isFocused() && navigation.goBack()}
      />
      <TextButton kind="text" title={t('order-status:high-cancellation.confirm')} onPress={cancel} />
    </>
  )

  return (
    <FormScreen isBusy={isBlocked} contentStyle={styles.content} footer={footer}>
      <Illustration source={sellerCancelsOften} size={160} />
      <Text typography="h1" accessibilityRole="header" style={styles.text}>
        {t('order-status:high-cancellation.title')}
      </Text>
      <Text typography="p1" style={styles.text}>
        {t('order-status:high-cancellation.message')}
      </Text>
      <Link typography="p2" onPress={() => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.CANCELLATION)}>
        {t('order-status:high-cancellation.lower-it')}
      </Link>
    </FormScreen>
  )
}

/**
 * `flexGrow` stretches the content over spare height, which gives `justifyContent` room to centre
 * it.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: spacings.xSmall },
  text: { textAlign: 'center' },
})
