/*
 * Lets a signed-in user change the email or password, and start closing the account. The screen
 * waits for the user's own records and passes the saved email to AccountForm. From there two
 * independent hooks do the work: useIdentityUpdate holds the field values, messages and the save
 * flow, and useCloseAccount decides what the close button leads to. Either one being busy marks
 * the whole form busy, so the two flows share one indicator.
 */
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { EmailInput } from '@/core/account/EmailInput'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { NewPasswordInput } from '@/core/account/NewPasswordInput'
import { useOwnRecords } from '@/core/account/useOwnRecords'
import { getHighVolumeSeller } from '@/core/api/endpoints/kyc'
import { doNothing } from '@/core/api/errorHandlers'
import { selectCurrentUser } from '@/core/store/currentUserSelectors'
import { useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup, useFocusEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useWeb } from '@/core/web/useWeb'
import { useHighVolumeSellerLearnMoreLink } from '@/core/web/webPageHooks'
import { PasswordInput, spacings, TaggedText, TextButton, type TextInputHandle } from '@/design'
import { getMfaOptInStatus } from '@/screen/security/mfaOperations'
import { useCloseAccount } from './useCloseAccount'
import { useIdentityUpdate } from './useIdentityUpdate'

export const EditAccountScreen = forSignedInUser(() => (
  <LoadableView loadable={useOwnRecords()}>{({ self }) => <AccountForm presentEmail={self.email} />}</LoadableView>
))

/**
 * presentEmail is the saved address: useIdentityUpdate shows it until the user types and compares
 * the typed one with it to detect a change.
 */
function AccountForm({ presentEmail }: { presentEmail: string }) {
  const { t } = useTranslation()
  const username = useAppSelector(selectCurrentUser)?.name
  const { email, fieldProps, canSubmit, isBusy, submit } = useIdentityUpdate(presentEmail)
  const closing = useCloseAccount()
  // The refs chain the keyboard's next key from email to current password, new password and
  // repeated password, where submitting calls submit. A field added in between has to be linked on
  // both sides.
  const currentPassword = useRef<TextInputHandle>(null)
  const password = useRef<TextInputHandle>(null)
  const confirmation = useRef<TextInputHandle>(null)
  // Asks for the MFA opt-in status when the screen gains focus, because submit branches on whether
  // email codes are on. A failure is passed to doNothing, as the user did not ask for this
  // request.
  useFocusEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(getMfaOptInStatus(), doNothing))

  return (
    <FormScreen isBusy={isBusy || closing.isBusy}>
      <EmailInput {...fieldProps('email')} nextInput={currentPassword} />
      <HighVolumeSellerNote />
      <PasswordInput
        {...fieldProps('currentPassword')}
        ref={currentPassword}
        title={t('edit-account:current-password')}
        hintMessage={t('edit-account:current-password-hint')}
        textContentType="password"
        autoComplete="current-password"
        nextInput={password}
      />
      <NewPasswordInput
        {...fieldProps('password')}
        ref={password}
        title={t('sign-in:new-password')}
        isOptional
        email={email}
        username={username}
        nextInput={confirmation}
      />
      <PasswordInput
        {...fieldProps('confirmation')}
        ref={confirmation}
        title={t('edit-account:repeat-password')}
        autoComplete="new-password"
        onSubmitEditing={submit}
      />
      <View style={styles.buttons}>
        <TextButton kind="filledPrimary" title={t('edit-account:save')} disabled={!canSubmit} onPress={submit} />
        <TextButton kind="text" title={t('edit-account:close-account')} onPress={closing.closeAccount} />
      </View>
    </FormScreen>
  )
}

/**
 * Tells confirmed high-volume sellers about their status, with a link to a page on it. The note
 * sends its own request and reads the result from the store, so AccountForm needs to know nothing
 * of it.
 */
function HighVolumeSellerNote() {
  const { t } = useTranslation()
  const { openURL } = useWeb()
  const page = useHighVolumeSellerLearnMoreLink()
  const isConfirmed = useAppSelector((state) => state.highVolumeSeller.isConfirmed)
  useEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(getHighVolumeSeller()))
  // Has to follow the effect above: that request runs while the note is still hidden, and its
  // answer may be what makes the note appear.
  if (!isConfirmed) return null

  return (
    <TaggedText
      typography="p4"
      color="mediumGray"
      text={t('edit-account:high-volume-seller')}
      links={{ page: () => openURL(page) }}
      style={styles.note}
    />
  )
}

/**
 * The negative top margin draws the note closer to the email field above it.
 */
const styles = StyleSheet.create({
  buttons: { gap: spacings.tiny },
  note: { marginTop: -spacings.xSmall },
})
