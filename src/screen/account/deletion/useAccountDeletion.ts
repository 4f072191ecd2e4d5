/*
 * Holds the answers of the deletion form and carries the deletion out. askToDelete opens an alert,
 * and its destructive button runs deleteAndSignOut under the busy flag, which sends the request,
 * logs out, resets the navigation and shows a closing alert.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { deleteAccount } from '@/core/api/endpoints/me'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { logout } from '@/core/store/authOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { restoreIVCert } from '@/core/store/deviceCertOperations'
import { useAppDispatch } from '@/core/store/hooks'
import { showAlertOnce } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

export const REASONS = ['not-using', 'second-account', 'bad-experience', 'privacy', 'other'] as const
export type Reason = (typeof REASONS)[number]

const requestDeletion = createAsyncThunk(
  'account/requestDeletion',
  async ({ reasons, comment }: { reasons: Reason[]; comment: string }, { dispatch }) => {
    // unwrap throws when the certificate cannot be restored, so no deletion is requested without
    // it. The reasons travel as one comma-separated string, hence no entry of REASONS may contain
    // a comma.
    const ivCert = await dispatch(restoreIVCert()).unwrap()
    const request = new api.DeleteAccountRequest({ reason: reasons.join(','), comment, ivCert })
    return dispatch(deleteAccount({ request }))
  },
)

export function useAccountDeletion() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const [reasons, setReasons] = useState<Reason[]>([])
  const [comment, setComment] = useState('')

  // Flips one reason by filtering REASONS, which keeps their order whatever the order of the taps:
  // with ['privacy'] held, toggling 'not-using' gives ['not-using', 'privacy'], and toggling it
  // again gives ['privacy'].
  const toggleReason = (reason: Reason) =>
    setReasons((held) => REASONS.filter((other) => held.includes(other) !== (other === reason)))

  async function deleteAndSignOut() {
    const result = await dispatch(requestDeletion({ reasons, comment }), showDialogOnError())
    // A rejected thunk stops here, so the user stays signed in and keeps the answers.
    if (!requestDeletion.fulfilled.match(result)) return
    await dispatch(logout())
    resetToRootScreen()
    showAlertOnce('accountDeleted', { message: t('delete-account:deleted') })
  }

  const askToDelete = () =>
    showAlertOnce('deleteAccount', {
      title: t('delete-account:question'),
      message: t('delete-account:question-body'),
      actionButtons: [{ text: t('common:delete'), style: 'destructive', onPress: () => run(deleteAndSignOut) }],
    })

  return { reasons, toggleReason, comment, setComment, isBusy, askToDelete }
}
