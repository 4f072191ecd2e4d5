/*
 * Asks a buyer why an order was canceled and sends the chosen reasons with an optional comment.
 * The reasons are loaded first, and the form mounts once they are there. Ticked reasons and
 * comment live in the form's own state, where writing a comment can tick a reason by itself. A
 * successful submit leaves the screen, and a failed one keeps the form as it was.
 */
import { Fragment, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { openCancelFeedback, submitBuyerCancelFeedback } from '@/core/api/endpoints/canceledFeedback'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAskToDiscard } from '@/core/navigation/useAskToDiscard'
import { useAppDispatch } from '@/core/store/hooks'
import { CheckboxRow } from '@/core/ui/CheckboxRow'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { Divider, spacings, Text, TextButton, TextField } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useOrder } from '../useOrder'

const MAX_COMMENT_LENGTH = 500

export function OrderCancelFeedbackScreen() {
  const { orderId } = useOrder()
  // The reasons belong to one order through subject, and the infinite freshFor means that age
  // alone never makes them stale.
  const reasons = useLoadable({
    select: (state) => state.orderStatus.feedbackReasons,
    load: () => openCancelFeedback({ data: new api.PostCancelFeedbackOpenRequest({ orderId }) }),
    subject: orderId,
    freshFor: Number.POSITIVE_INFINITY,
  })

  return <LoadableView loadable={reasons}>{(data) => <FeedbackForm orderId={orderId} reasons={data} />}</LoadableView>
}

function FeedbackForm({ orderId, reasons }: { orderId: string; reasons: api.BuyerCancellationFeedbackReason[] }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  // Holds ids in the order they were ticked; the submit button stays disabled while it is empty.
  const [reasonIds, setReasonIds] = useState<number[]>([])
  // Trimmed on blur and not while typing, since otherwise a space could never be entered between
  // two words.
  const [comment, setComment] = useState('')
  // Only a written comment counts as something to lose; ticked reasons alone do not.
  useAskToDiscard(comment !== '', isBusy)

  const toggle = (id: number) =>
    setReasonIds((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]))

  // A comment needs a reason to be sent with, so the last in the list is ticked when none is. With
  // reasons 1, 2 and 7 and nothing ticked, the first letter ticks 7; if 2 is already ticked, it
  // stays the only one. This runs on every change, so with no reason ticked, further typing ticks
  // the last one again.
  function write(text: string) {
    setComment(text)
    const last = reasons.at(-1)
    if (last) setReasonIds((ids) => (ids.length > 0 ? ids : [last.id]))
  }

  async function submit() {
    // The ids are copied before sorting because sort works in place and would alter React state.
    // The comparator makes the order numeric; without it, 10 would come before 2.
    const data = new api.BuyerCancelFeedbackRequest({
      reasonIds: [...reasonIds].sort((a, b) => a - b),
      additionalMessage: comment,
      canceledTransactionEvidenceId: Number(orderId),
    })
    const outcome = await dispatch(submitBuyerCancelFeedback({ data }), showDialogOnError())
    // The request can outlast the user's stay, so going back is tied to focus; otherwise it could
    // close a screen opened since.
    if (submitBuyerCancelFeedback.fulfilled.match(outcome) && navigation.isFocused()) navigation.goBack()
  }

  return (
    <FormScreen
      isBusy={isBusy}
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('common:submit')}
          disabled={reasonIds.length === 0}
          onPress={() => run(submit)}
        />
      }
    >
      <View style={styles.lead}>
        <Text typography="h1" accessibilityRole="header">
          {t('order-status:cancel-feedback.tell-us-more')}
        </Text>
        <Text typography="p2" color="mediumGray">
          {t('order-status:cancel-feedback.your-feedback-will-help')}
        </Text>
      </View>
      <View>
        <Text typography="h3">{t('order-status:cancel-feedback.select-all-that-apply')}</Text>
        {reasons.map(({ id, reason }, index) => (
          <Fragment key={id}>
            {index > 0 && <Divider />}
            <CheckboxRow isChecked={reasonIds.includes(id)} onPress={() => toggle(id)}>
              <Text typography="p2">{reason}</Text>
            </CheckboxRow>
          </Fragment>
        ))}
      </View>
      <TextField
        kind="textarea"
        label={t('order-status:cancel-feedback.comments')}
        value={comment}
        maxLength={MAX_COMMENT_LENGTH}
        autoCorrect={false}
        onChangeText={write}
        onBlur={() => setComment(comment.trim())}
      />
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  lead: { gap: spacings.tiny },
})
