/*
 * Lets the signed-in user change display name, introduction and photo. The form appears once the
 * user's records are loaded, and useProfileForm holds its state and does the saving. A new photo
 * is not picked here: the button opens the Camera screen, and the image's URI arrives through the
 * edit-profile context. Saving reads the photo, sends it with the changed texts, fetches the user
 * again and then completes the flow.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { updateProfile } from '@/core/account/accountOperations'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { useOwnRecords } from '@/core/account/useOwnRecords'
import { useUsernameValidate } from '@/core/account/validation'
import { getUserSelf } from '@/core/api/endpoints/user'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useEditProfileContext } from '@/core/navigation/editProfileContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { makeSelectCurrentUserNameAndId } from '@/core/store/currentUserSelectors'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useAlert } from '@/core/ui/useAlert'
import { Avatar } from '@/core/user/Avatar'
import { CircleImage, LabeledTextInput, spacings, TextButton } from '@/design'
import { readPhotoBytes } from '@/platform/photos'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'

const MAX_INTRODUCTION_LENGTH = 1000
const PHOTO_SIZE = 80

export const EditProfileScreen = forSignedInUser(() => (
  <LoadableView loadable={useOwnRecords()}>{({ profile }) => <ProfileForm profile={profile} />}</LoadableView>
))

function ProfileForm({ profile }: { profile: api.UserProfile }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const form = useProfileForm(profile)

  return (
    <FormScreen
      isBusy={form.isBusy}
      footer={
        <TextButton kind="filledPrimary" title={t('common:update')} disabled={!form.canSave} onPress={form.save} />
      }
    >
      <View style={styles.photo}>
        {form.photoUri ? (
          <CircleImage uri={form.photoUri} length={PHOTO_SIZE} accessibilityLabel={t('my-profile:edit.new-photo')} />
        ) : (
          <Avatar userId={profile.id} size="large" accessibilityLabel={t('accessibility:profile-pic')} />
        )}
        <TextButton
          kind="outlinedPrimary"
          size="small"
          title={t('my-profile:edit.change-photo')}
          onPress={() => navigation.navigate('Camera')}
        />
      </View>
      <LabeledTextInput
        title={t('sign-in:display-name')}
        placeholder={t('sign-in:display-name-placeholder')}
        value={form.name}
        errorMessage={form.nameError}
        autoCorrect={false}
        onChangeText={form.setName}
      />
      <LabeledTextInput
        title={t('my-profile:edit.introduction')}
        placeholder={t('my-profile:edit.introduction-placeholder')}
        value={form.introduction}
        multiline
        maxLength={MAX_INTRODUCTION_LENGTH}
        onChangeText={form.setIntroduction}
      />
    </FormScreen>
  )
}

function useProfileForm(profile: api.UserProfile) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const { pendingProfileImageUri: photoUri, setPendingProfileImageUri, complete } = useEditProfileContext()
  const savedName = useMemoizedAppSelector(makeSelectCurrentUserNameAndId)?.name ?? ''
  // Until a field is typed in, it follows what is saved.
  const [name = savedName, setName] = useState<string>()
  // The default replaces undefined alone, so a text that the user clears stays "" instead of
  // falling back to the saved one.
  const [introduction = profile.introduction, setIntroduction] = useState<string>()
  const nameError = useUsernameValidate().validate(name)

  // The photo outlives this screen, and would go out with the next change of name.
  useEffect(() => () => setPendingProfileImageUri(''), [setPendingProfileImageUri])

  // What was sent may be saved, whatever the answer.
  const [sent, setSent] = useState<{ name: string; introduction: string }[]>([])
  // Lists the values the server may hold now. Say "Ann" is saved and sending "Bo" fails: if the
  // user types "Ann" again, it still differs from "Bo" and is sent, since the server may have
  // taken "Bo".
  const held = [{ name: savedName, introduction: profile.introduction }, ...sent]
  // A text equal to all held values adds no key, so an untouched form gives an empty object, which
  // canSave relies on.
  const changes = {
    ...(held.some((profile) => profile.name !== name) && { name }),
    ...(held.some((profile) => profile.introduction !== introduction) && { introduction }),
  }

  async function save() {
    const photo = photoUri ? await readPhotoBytes(photoUri).catch(Logger.warn) : undefined
    // Stops before anything is sent, so changed texts don't go out without the photo that the form
    // shows.
    if (photoUri && !photo) return showAlert({ message: t('my-profile:edit.photo-unreadable') })

    // Fields that are left out stay absent from the request, whereas an introduction cleared to ""
    // is present and gets sent.
    const request = new api.UpdateUserProfileRequest({ ...changes, ...(photo && { photo }) })
    // Has to come before the request: a failure returns early below, and the next comparison must
    // already know these values.
    setSent([...sent, { name, introduction }])
    // On failure the typed texts, the photo and the list of sent values all stay, so the user can
    // try again.
    if (!updateProfile.fulfilled.match(await dispatch(updateProfile(request), showDialogOnError()))) return
    // The update is confirmed, so earlier attempts no longer leave doubt about what is held.
    setSent([])
    setPendingProfileImageUri('')
    // The answer lacks the description.
    await dispatch(getUserSelf())
    // The user may have moved to another screen during the requests, and completing the flow then
    // would disturb it.
    if (navigation.isFocused()) complete()
  }

  // A new photo is enough on its own, but an invalid name blocks saving even when only the photo
  // or the introduction changed.
  const canSave = !nameError && (photoUri !== '' || Object.keys(changes).length > 0)
  return { photoUri, name, setName, nameError, introduction, setIntroduction, canSave, isBusy, save: () => run(save) }
}

const styles = StyleSheet.create({
  photo: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacings.xSmall },
})
