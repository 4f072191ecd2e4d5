import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { reportConversationMessage } from '@/core/api/endpoints/conversation'
import { postContact } from '@/core/api/endpoints/support'
import { selectCurrentUser } from '@/core/store/currentUserSelectors'
import { type AppThunk, useAppDispatch, useAppStore } from '@/core/store/hooks'
import { showAlertOnce, useAlert } from '@/core/ui/useAlert'
import { colors, IconButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useChatContext } from '../state/chatHooks'

export function ReportButton({ chatMessageId }: { chatMessageId: number }) {
  const store = useAppStore()
  const { itemId } = useChatContext()

  function report() {
    const name = selectCurrentUser(store.getState())?.name
    const typeId = api.ContactRequest.TypeId.REPORT_CHAT_1
    return postContact(new api.ContactRequest({ typeId, commentId: String(chatMessageId), itemId, name }))
  }

  return <Flag report={report} />
}

export function ReportConversationMessageButton({ message }: { message: api.Message }) {
  return (
    <Flag report={() => reportConversationMessage({ conversationId: message.conversationId, messageId: message.id })} />
  )
}

function Flag({ report }: { report: () => AppThunk<Promise<unknown>> }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { isBusy, run } = useBusyAction()

  async function send() {
    const outcome = await dispatch(report(), ({ friendlyErrorMessage }) =>
      showAlert({ title: t('common:error'), message: friendlyErrorMessage }),
    )
    if (isFulfilled(outcome)) showAlert({ message: t('chat:report-succeed-message') })
  }

  const ask = () =>
    showAlertOnce('report-message', {
      title: t('chat:report-dialog-title'),
      message: t('chat:report-dialog-message'),
      actionButtons: [{ text: t('common:yes'), onPress: () => run(send) }],
    })

  return (
    <IconButton
      type={{ name: 'iconOnly', size: 'small' }}
      iconKind="flag_16"
      iconColor={colors.darkGray}
      accessibilityLabel={t('accessibility:report-chat')}
      disabled={isBusy}
      onPress={ask}
    />
  )
}
