/*
 * Shows the form fields with live values, including help, error, prefix and suffix variants.
 * `useText` gives each editable field its own state in the shape of its props, so the fields do
 * not affect one another. The password field is the exception in that its value also feeds
 * `judge`, whose result drives the strength display.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { colors, Icon, LabeledTextInput, PasswordInput, PasswordStrength, spacings, TextField } from '@/design'
import { api } from '@/schema/api'
import { Specimen } from '../Specimen'

const { STRENGTH_WEAK, STRENGTH_MODERATE, STRENGTH_STRONG } = api.PasswordStrength.Strength

/**
 * Rates by length alone: up to 7 is weak, 8 to 11 moderate, 12 or more strong. The starting value
 * `sunflowers` has 10 characters, so it opens as moderate with the suggestion, and two more
 * characters make it strong and drop the suggestion.
 */
function judge({ length }: string) {
  if (length >= 12) return new api.PasswordStrength({ strength: STRENGTH_STRONG })
  const strength = length >= 8 ? STRENGTH_MODERATE : STRENGTH_WEAK
  return new api.PasswordStrength({ strength, suggestion: 'Make it longer to make it stronger.' })
}

/**
 * The returned names match the inputs' props, so the result can be spread straight into a field.
 */
function useText(initial: string) {
  const [value, onChangeText] = useState(initial)
  return { value, onChangeText }
}

/**
 * Several `useText` calls stand inside the JSX. They are hooks and must run in the same order on
 * each render, so none of those fields may be made conditional.
 */
export function FieldsPage() {
  // Has no dot, so the page opens with the error showing; typing `.com` clears it. Kept in a
  // variable because the error check needs the value too.
  const email = useText('ana@example')
  const password = useText('sunflowers')
  return (
    <>
      <Specimen title="LabeledTextInput, PasswordInput" style={styles.form}>
        <LabeledTextInput
          title="Email address"
          errorMessage={email.value.includes('.') ? undefined : 'Enter a full email address, like name@example.com.'}
          {...email}
        />
        <LabeledTextInput
          title="Display name"
          maxLength={30}
          helpMessage="Everyone can see this name."
          {...useText('Ana')}
        />
        <View style={styles.password}>
          <PasswordInput title="Password" {...password} />
          <PasswordStrength strength={judge(password.value)} />
        </View>
        <LabeledTextInput
          title="About you"
          isOptional
          multiline
          hintMessage="Tell buyers what you sell."
          {...useText('')}
        />
      </Specimen>
      <Specimen title="TextField" style={styles.form}>
        <TextField kind="text" placeholder="Title" maxLength={80} {...useText('Halvorn 35 mm film camera')} />
        <TextField kind="textarea" placeholder="Describe your item" maxLength={1000} {...useText('')} />
        <TextField
          kind="text"
          label="Weight"
          optionalLabel="(optional)"
          suffix="lb"
          helpMessage="With the box."
          {...useText('2')}
        />
        <TextField
          kind="text"
          label="Phone"
          prefix="+1"
          maxLength={10}
          helperText={{ pattern: 'error', text: 'Enter all ten digits.' }}
          {...useText('503555')}
        />
        <TextField
          kind="text"
          label="Category"
          value="Cameras"
          editable={false}
          trailingIcon={<Icon kind="right_24" color={colors.mediumGray} />}
        />
      </Specimen>
    </>
  )
}

const styles = StyleSheet.create({
  form: { gap: spacings.standard },
  password: { gap: spacings.xxSmall },
})
