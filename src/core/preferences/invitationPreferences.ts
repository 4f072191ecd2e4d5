import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { createFlagRestore, createFlagUpdate } from './preference'
import { deleteStorageItem, getStringFromStorage, setStringToStorage } from './storage'
import { StorageKeys } from './storageKeys'

export const restoreInvitationCode = createAsyncThunk(
  'invitation/restoreInvitationCode',
  () => getStringFromStorage(StorageKeys.INVITATION_CODE),
  {
    condition(_, { getState }): boolean {
      const { auth, invitation } = getState()
      return auth.currentUserID === undefined && invitation.invitationCode === undefined
    },
  },
)
export const updateInvitationCode = createAsyncThunk('invitation/updateInvitationCode', (code: string | null) =>
  code === null
    ? deleteStorageItem(StorageKeys.INVITATION_CODE)
    : setStringToStorage(StorageKeys.INVITATION_CODE, code),
)

export const restoreReferralWelcomeDialogViewed = createFlagRestore(
  'invitation/restoreReferralWelcomeDialogViewed',
  StorageKeys.REFERRAL_WELCOME_DIALOG_VIEWED,
)
export const updateReferralWelcomeDialogViewed = createFlagUpdate(
  'invitation/updateReferralWelcomeDialogViewed',
  StorageKeys.REFERRAL_WELCOME_DIALOG_VIEWED,
)
