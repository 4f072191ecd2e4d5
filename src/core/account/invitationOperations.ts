import * as invitation from '@/core/api/endpoints/invitation'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { restoreIVCert } from '@/core/store/deviceCertOperations'
import { type DeviceContact, deviceContacts } from '@/platform/contacts'
import { api } from '@/schema/api'

export const verifyInvitationCode = createAsyncThunk(
  'invitation/verifyInvitationCode',
  (inviteCode: string, { dispatch }) =>
    dispatch(invitation.verifyInvitationCode({ data: new api.PostValidateInviteCodeRequest({ inviteCode }) })),
)

/** Without a code it redeems the one in effect, and is skipped when there is none. */
export const redeemInvitationCode = createAsyncThunk(
  'invitation/redeemInvitationCode',
  async (code: string | undefined, { dispatch, getState }) => {
    const { invitationCode, invitationCodeManualInput } = getState().invitation
    const typedCode = code ?? invitationCodeManualInput
    const certificate = await dispatch(restoreIVCert())
    const data = new api.InvitationRequest({
      ivCert: restoreIVCert.fulfilled.match(certificate) ? certificate.payload : undefined,
      ivCode: typedCode ?? invitationCode,
      entryType: api.InvitationRequest.EntryType[typedCode === undefined ? 'DYNAMIC_LINK' : 'MANUAL'],
    })
    return dispatch(invitation.postInvitation({ data }))
  },
  {
    condition(code, { getState }): boolean {
      const { invitationCode, invitationCodeManualInput } = getState().invitation
      return (code ?? invitationCodeManualInput ?? invitationCode) !== undefined
    },
  },
)

const sortName = ({ name = '' }: DeviceContact) => name.toLowerCase()

export const getContacts = createAsyncThunk('invitation/getContacts', async () =>
  [...(await deviceContacts.getAll())].sort(
    (a, b) => Number(sortName(a) > sortName(b)) - Number(sortName(a) < sortName(b)),
  ),
)
