import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { addRecentSticker } from '@/core/preferences/stickerPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import {
  colors,
  growsWithText,
  IconButton,
  keepsFieldFocused,
  spacings,
  TextButton,
  TextInput,
  useGrids,
} from '@/design'
import type { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { StickerPreview } from '../stickers/StickerPreview'
import { clearSelectedSticker } from '../stickers/stickersSlice'
import type { ComposerSlot } from './ThreadLayout'

const MAX_MESSAGE_LENGTH = 1000

export type MessageContent = { text: string; sticker?: undefined } | { sticker: api.Sticker; text?: undefined }

type Props = ComposerSlot & {
  draft: string
  isClosed?: boolean
  /** Nothing is being loaded or sent. */
  isIdle: boolean
  onChangeDraft: (draft: string) => void
  /** Answers whether the message went out. */
  onSend: (content: MessageContent) => Promise<boolean>
}

export function Composer({ textInputRef, drawer, draft, isClosed = false, isIdle, onChangeDraft, onSend }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { margin } = useGrids()
  const { showAlert } = useAlert()
  const { validate } = useChatMessageValidate()
  const { isBusy, run } = useBusyAction()
  const showsStickers = drawer.isStickerDrawerVisible
  const sticker = useAppSelector((state) => (showsStickers ? state.stickers.selectedSticker : undefined))
  const hasContent = showsStickers ? sticker !== undefined : draft !== ''
  const placeholder = t(showsStickers ? 'chat:sticker-input-placeholder' : 'chat:chat-message-input-placeholder')

  async function send() {
    if (sticker) {
      dispatch(addRecentSticker(sticker))
      if (await onSend({ sticker })) dispatch(clearSelectedSticker())
      return
    }
    const message = validate(draft)
    if (message) showAlert({ message })
    else await onSend({ text: draft })
  }

  return (
    <View style={[styles.row, { paddingHorizontal: margin }]}>
      <IconButton
        type={{ name: 'iconOnly', size: 'large' }}
        iconKind={showsStickers ? 'keyboard_24' : 'sticker_24'}
        iconColor={colors.mediumGray}
        accessibilityLabel={t(showsStickers ? 'chat:show-keyboard' : 'chat:show-stickers')}
        disabled={isClosed}
        style={styles.toggle}
        onPress={drawer.onStickerDrawerToggle}
      />
      <View style={styles.divider} />
      {sticker && <StickerPreview sticker={sticker} />}
      <View style={styles.area}>
        <TextInput
          ref={textInputRef}
          multiline
          blurOnSubmit={false}
          returnKeyType="default"
          typography="p2"
          value={showsStickers ? '' : draft}
          readOnly={isClosed}
          placeholder={placeholder}
          accessibilityLabel={placeholder}
          style={[styles.input, growsWithText, sticker && styles.hidden]}
          onChangeText={onChangeDraft}
          onFocus={drawer.onTextInputFocus}
          onBlur={drawer.onTextInputBlur}
        />
      </View>
      <View style={styles.divider} />
      <TextButton
        {...keepsFieldFocused}
        kind="text"
        size="small"
        title={t('common:send')}
        disabled={isClosed || isBusy || !isIdle || !hasContent}
        style={styles.send}
        onPress={() => run(send)}
      />
    </View>
  )
}

function useChatMessageValidate() {
  const { t } = useTranslation()
  const validate = (text: string) =>
    text === '' || text.length > MAX_MESSAGE_LENGTH
      ? t('chat:chat-message-length-error', { max: MAX_MESSAGE_LENGTH })
      : undefined
  return { validate }
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacings.xxSmall, paddingVertical: spacings.tiny },
  // Glyph and label stand on the margins, not their boxes.
  toggle: { marginStart: -spacings.micro, marginEnd: -spacings.micro, marginBottom: spacings.micro },
  send: { marginStart: -spacings.xxSmall, marginEnd: -spacings.xSmall, marginBottom: spacings.nano },
  divider: { alignSelf: 'stretch', width: 1, marginVertical: spacings.micro, backgroundColor: colors.ultraLightGray },
  area: { flex: 1 },
  input: { minHeight: 40, maxHeight: 100, paddingVertical: 9, outlineWidth: 0 },
  hidden: { display: 'none' },
})
