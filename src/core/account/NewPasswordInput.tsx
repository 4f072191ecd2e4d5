import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { checkPasswordStrength } from '@/core/api/endpoints/user'
import { doNothing } from '@/core/api/errorHandlers'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { type LabeledTextInputProps, PasswordInput, PasswordStrength, spacings } from '@/design'
import { api } from '@/schema/api'
import { usePasswordValidate, validatePassword } from './validation'

type Owner = { email: string; username?: string }

const PAUSE_AFTER_KEY_MS = 500

/** A password field with the backend's verdict on what has been typed. */
export function NewPasswordInput({ email, username, ...props }: LabeledTextInputProps & Owner) {
  const { validate } = usePasswordValidate()
  const strength = usePasswordStrength(props.value, { email, username })

  return (
    <View>
      <PasswordInput autoComplete="new-password" errorMessage={validate(props.value)} {...props} />
      {props.value !== '' && <View style={styles.verdict}>{strength && <PasswordStrength strength={strength} />}</View>}
    </View>
  )
}

function usePasswordStrength(password: string, { email, username }: Owner) {
  const [strength, setStrength] = useState<api.PasswordStrength | null>(null)

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Its length is the first thing to mend, and the field says so itself.
      if (validatePassword(password)) return setStrength(null)
      const timer = setTimeout(async () => {
        const fields = { password, passwordConfirmation: password, email, username }
        const result = await dispatchWAC(
          checkPasswordStrength(new api.PostUserPasswordStrengthRequest(fields)),
          doNothing,
        )
        if (checkPasswordStrength.fulfilled.match(result)) setStrength(result.payload.strength)
        else if (!result.meta.aborted) setStrength(null)
      }, PAUSE_AFTER_KEY_MS)
      return () => clearTimeout(timer)
    },
    [password, email, username],
  )

  return strength
}

const styles = StyleSheet.create({
  // Free while somebody types, so that the late verdict doesn't move a button from under a finger.
  verdict: { minHeight: 56, marginTop: spacings.xxSmall },
})
