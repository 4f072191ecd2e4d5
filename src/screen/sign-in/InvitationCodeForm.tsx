import type { ReactNode } from 'react'
import { FormScreen } from '@/core/ui/FormScreen'
import { LabeledTextInput, TextButton } from '@/design'
import type { InvitationCodeEntry } from './hooks/useInvitationCodeEntry'

type Props = {
  entry: InvitationCodeEntry
  heading?: ReactNode
  title: string
  placeholder?: string
  buttonTitle: string
  onChangeText: (text: string) => void
}

export function InvitationCodeForm({ entry, heading, title, placeholder, buttonTitle, onChangeText }: Props) {
  const { text, error, isSettled, canSubmit, isBusy, submit } = entry

  return (
    <FormScreen isBusy={isBusy}>
      {heading}
      <LabeledTextInput
        title={title}
        placeholder={placeholder}
        value={text}
        refusal={error}
        readOnly={isSettled}
        autoFocus={!isSettled}
        autoCapitalize="characters"
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        onChangeText={onChangeText}
        onSubmitEditing={() => canSubmit && submit()}
      />
      <TextButton kind="filledPrimary" title={buttonTitle} disabled={!canSubmit} onPress={submit} />
    </FormScreen>
  )
}
