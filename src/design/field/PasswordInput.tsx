/*
 * Wraps a labeled text input for typing a password, with a button at its end that switches between
 * dots and plain text. The hidden state lives here and starts as true, so the text is masked on
 * mount.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform } from 'react-native'
import { IconButton } from '../button/IconButton'
import { keepsFieldFocused } from '../input/keepsFieldFocused'
import { colors } from '../tokens/colors'
import { LabeledTextInput, type LabeledTextInputProps } from './LabeledTextInput'

export function PasswordInput(props: LabeledTextInputProps) {
  const { t } = useTranslation()
  const [isHidden, setIsHidden] = useState(true)

  // Caller props are spread last and win over these defaults; passing `secureTextEntry` or `end`
  // would detach the toggle.
  return (
    <LabeledTextInput
      secureTextEntry={isHidden}
      autoCapitalize="none"
      autoCorrect={false}
      textContentType="newPassword"
      keyboardType={Platform.OS === 'android' && !isHidden ? 'visible-password' : undefined}
      end={
        <IconButton
          type={{ name: 'iconOnly' }}
          iconKind={isHidden ? 'hide_24' : 'view_24'}
          iconColor={colors.darkGray}
          accessibilityLabel={t(isHidden ? 'accessibility:view-text' : 'accessibility:hide-text')}
          onPress={() => setIsHidden(!isHidden)}
          {...keepsFieldFocused}
        />
      }
      {...props}
    />
  )
}
