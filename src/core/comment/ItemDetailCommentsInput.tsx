import { type ComponentRef, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet, View } from 'react-native'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { useTyped } from '@/core/ui/typed/useTyped'
import { Avatar } from '@/core/user/Avatar'
import {
  colors,
  FieldFrame,
  growsWithText,
  Icon,
  IconButton,
  Pressable,
  spacings,
  TaggedText,
  Text,
  TextInput,
  type TextInputHandle,
  usePixelRatioFontScale,
} from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { MAX_COMMENT_LENGTH, removeExtraLineBreaks, sanitizeHashtags } from './commentText'
import { ItemDetailCommentsInputTooltip } from './ItemDetailCommentsInputTooltip'

/** Takes the cleaned text and answers whether it was posted. */
type Send = (text: string) => Promise<boolean>

type Props = { itemId: string; ownerId?: string; onSend: Send; onFocus?: () => void }

export function ItemDetailCommentsInput({ itemId, ownerId, onSend, onFocus }: Props) {
  const { t } = useTranslation()
  const userId = useAppSelector(selectCurrentUserID)
  const placeholder = t(`public-comments:placeholder.${userId && userId === ownerId ? 'seller' : 'buyer'}`)

  return (
    <View style={styles.input}>
      <Avatar userId={userId} style={styles.avatar} />
      {userId ? (
        <Field key={userId} itemId={itemId} placeholder={placeholder} onSend={onSend} onFocus={onFocus} />
      ) : (
        <SignInPrompt placeholder={placeholder} />
      )}
    </View>
  )
}

function Field({ itemId, placeholder, onSend, onFocus }: Omit<Props, 'ownerId'> & { placeholder: string }) {
  const { t } = useTranslation()
  const input = useRef<TextInputHandle>(null)
  const { text, setText, send: sendTyped } = useTyped(`comment on ${itemId}`)
  const [isFocused, setIsFocused] = useState(false)
  const { isBusy, run } = useBusyAction()
  const fontScale = usePixelRatioFontScale()
  const isTooLong = text.length > MAX_COMMENT_LENGTH

  async function send() {
    const post = () => onSend(removeExtraLineBreaks(sanitizeHashtags(text.trim())))
    if (await run(() => sendTyped(post))) Keyboard.dismiss()
  }

  return (
    <View style={styles.column}>
      <FieldFrame input={input} style={[styles.field, isFocused && styles.focused, isTooLong && styles.wrong]}>
        <TextInput
          ref={input}
          multiline
          blurOnSubmit={false}
          returnKeyType="default"
          typography="p2"
          value={text}
          readOnly={isBusy}
          placeholder={placeholder}
          accessibilityLabel={placeholder}
          style={[styles.text, { maxHeight: MAX_TEXT_HEIGHT * fontScale }, growsWithText]}
          onChangeText={setText}
          onFocus={() => {
            setIsFocused(true)
            onFocus?.()
          }}
          onBlur={() => setIsFocused(false)}
        />
        <IconButton
          type={{ name: 'iconOnly' }}
          iconKind="send_24"
          iconColor={colors.primary}
          accessibilityLabel={t('common:send')}
          disabled={isBusy || isTooLong || text.trim() === ''}
          style={styles.send}
          onPress={send}
        />
      </FieldFrame>
      {text !== '' && (
        <TaggedText
          text={t('public-comments:input-char-count', { count: text.length, max: MAX_COMMENT_LENGTH })}
          typography="p4"
          color={isTooLong ? 'negative' : 'mediumGray'}
          style={styles.counter}
        />
      )}
    </View>
  )
}

function SignInPrompt({ placeholder }: { placeholder: string }) {
  const field = useRef<ComponentRef<typeof View>>(null)
  const [isAsking, setIsAsking] = useState(false)
  return (
    <View style={styles.column}>
      <Pressable ref={field} accessibilityRole="button" style={styles.field} onPress={() => setIsAsking(true)}>
        <Text typography="p2" color="mediumGray" style={styles.text}>
          {placeholder}
        </Text>
        <Icon kind="send_24" color={colors.lightGray} style={styles.send} />
      </Pressable>
      <ItemDetailCommentsInputTooltip isVisible={isAsking} from={field} onClose={() => setIsAsking(false)} />
    </View>
  )
}

const FIELD_HEIGHT = 44
const MAX_TEXT_HEIGHT = 86

const styles = StyleSheet.create({
  input: { flexDirection: 'row', gap: spacings.tiny, paddingVertical: spacings.xSmall },
  avatar: { height: FIELD_HEIGHT },
  column: { flex: 1 },
  field: {
    minHeight: FIELD_HEIGHT,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: spacings.xxSmall,
    paddingHorizontal: spacings.xxSmall,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.lightGray,
  },
  focused: { borderColor: colors.primary },
  wrong: { borderColor: colors.negative },
  text: { flex: 1, paddingVertical: 10 },
  send: { marginBottom: 9 },
  counter: { alignSelf: 'flex-end', marginTop: spacings.micro },
})
