import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getUserSales, getUserSalesHistory } from '@/core/api/endpoints/sales'
import { getTransferHistory, postCancelDirectDeposit } from '@/core/api/endpoints/transfer'
import { doNothing } from '@/core/api/errorHandlers'
import { errorResultOf } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { colors, LoadingStateOverlay, spacings, Text, TextButton, useDialog } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { HelpLink } from '../HelpLink'
import { selectTransferHistories } from '../transferSlice'
import { TransferDetails } from './TransferDetails'

export function DirectDepositDetailScreen() {
  const { t } = useTranslation()
  const opened = useAppRouteParams('DirectDepositHistoryDetail').history
  const history =
    useAppSelector((state) => selectTransferHistories(state).rows.find(({ id }) => id === opened.id)) ?? opened
  const { isBusy, askToCancel } = useCancelDeposit(history.id)

  return (
    <>
      <TransferDetails history={history}>
        {history.directDepositDetails?.isCancellable && (
          <View style={styles.cancel}>
            <Text typography="p3">{t('balance:cancel.hint')}</Text>
            <TextButton kind="outlinedPrimary" size="small" title={t('balance:cancel.button')} onPress={askToCancel} />
          </View>
        )}
        <HelpLink title={t('balance:detail.help')} path={HelpCenterUrlPaths.ARTICLE.DIRECT_DEPOSIT_SCHEDULE} />
      </TransferDetails>
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}

function useCancelDeposit(id: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()
  const { showDialog } = useDialog()
  const { showToast } = useToast()
  const { isBusy, run } = useBusyAction()

  /** After a failure: the deposit may have gone to the bank meanwhile, or only the answer was lost. */
  async function isWithdrawn() {
    const reloaded = await dispatch(getTransferHistory())
    if (!getTransferHistory.fulfilled.match(reloaded)) return false
    const deposit = reloaded.payload.transferHistories.find((history) => history.id === id)
    return deposit?.status === api.TransferStatus.TransferStatus_SELF_CANCEL
  }

  async function cancel() {
    const data = new api.PostTransferCancelDirectDepositRequest({ id })
    const outcome = await dispatch(postCancelDirectDeposit({ data }), doNothing)
    if (!postCancelDirectDeposit.fulfilled.match(outcome)) {
      const failure = errorResultOf(outcome)
      if (!failure) return
      if (!(await isWithdrawn())) return showDialogOnError()(failure)
    }
    if (navigation.isFocused()) return navigation.replace('DirectDepositCancelComplete')
    showToast(t('balance:cancel.complete-title'))
    dispatch(getUserSales())
    dispatch(getUserSalesHistory())
  }

  const askToCancel = () =>
    showDialog({
      title: t('balance:cancel.question'),
      bodyText: t('balance:cancel.explanation'),
      primaryButtonProps: { title: t('balance:cancel.confirm'), onPress: () => run(cancel) },
      secondaryButtonProps: { title: t('balance:cancel.keep') },
    })

  return { isBusy, askToCancel }
}

const styles = StyleSheet.create({
  cancel: {
    gap: spacings.xxSmall,
    padding: spacings.xSmall,
    borderRadius: 4,
    backgroundColor: colors.primaryHighlight,
  },
})
