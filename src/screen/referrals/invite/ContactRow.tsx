import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { invitationSlice } from '@/core/account/invitationSlice'
import { postInviteEmail } from '@/core/api/endpoints/invitation'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { Divider, ListItem, spacings, Text, TextButton } from '@/design'
import { openInOtherApp } from '@/platform/otherApps'
import { buildSmsUrl } from '@/platform/smsUrl'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { invitepage_individual_contacts_invite_tap } from '../referralEvents'
import { useInvitationMessage, useReferringItemId } from '../referralHooks'
import { addressOf, buildContactDetails, type ContactEntry, dialable } from './contactRows'

type Props = { contact: ContactEntry; name: string }

export function ContactRow({ contact, name }: Props) {
  const { t } = useTranslation()
  const { isBusy, invite } = useInvite({ contact, name })
  const inviteSent = useAppSelector((state) => state.invitation.invitations[addressOf(contact)] === true)
  const details = buildContactDetails(contact)

  return (
    <View testID="ContactRow">
      <ListItem
        style={styles.row}
        bodyContent={
          <View accessible accessibilityRole="text" accessibilityLabel={`${name}; ${details}`}>
            {name !== '' && <Text typography="h5">{name}</Text>}
            <Text typography="p4" color="mediumGray">
              {details}
            </Text>
          </View>
        }
        endContent={
          <TextButton
            kind={inviteSent ? 'filledGray' : 'outlinedPrimary'}
            size="small"
            title={t(inviteSent ? 'invite:invite-button-disabled' : 'invite:invite-button')}
            disabled={inviteSent || isBusy}
            onPress={invite}
          />
        }
      />
      <Divider />
    </View>
  )
}

function useInvite({ contact, name }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const itemId = useReferringItemId()
  const readMessage = useInvitationMessage()
  const showToastOnError = useShowToastOnError()
  const { showToast } = useToast()
  const { isBusy, run } = useBusyAction()

  async function sendEmail(email: string) {
    const data = new api.SendInviteEmailRequest({ inviteeEmail: email, inviteeName: name })
    const outcome = await dispatch(postInviteEmail({ data }), showToastOnError())
    if (!postInviteEmail.fulfilled.match(outcome)) return
    const { SUCCESS, ALREADY_REGISTERED } = api.SendInviteEmailResponse.SendEmailResult
    const result = outcome.payload.inviteEmailSent
    if (result === ALREADY_REGISTERED) showToast(t('invite:already-registered', { name: name || email }))
    else if (result !== SUCCESS) showToast(t('common:generic-error-toast'))
  }

  async function startTextMessage(number: string) {
    const message = await readMessage()
    if (message === undefined) return
    await openInOtherApp(buildSmsUrl(dialable(number), encodeURIComponent(message))).then(
      () => dispatch(invitationSlice.actions.updatePhoneNumberInvitation(number)),
      () => showToast(t('invite:no-messages-app')),
    )
  }

  const invite = () =>
    run(() => {
      dispatch(invitepage_individual_contacts_invite_tap.trackThunk({ itemId }))
      return 'email' in contact ? sendEmail(contact.email) : startTextMessage(contact.number)
    })

  return { isBusy, invite }
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.xxSmall },
})
