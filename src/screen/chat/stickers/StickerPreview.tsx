/*
 * Shows the chosen sticker as a tile with a cross in its corner. The whole tile is the button, not
 * just the cross, and a press clears the selection in the stickers slice. It holds no state and
 * leaves it to its parent to render it only while there is a sticker.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { LARGE_STICKER_WIDTH, StickerImage } from '@/core/chat/StickerImage'
import { useAppDispatch } from '@/core/store/hooks'
import { colors, Icon, PlatformPressable, spacings } from '@/design'
import type { api } from '@/schema/api'
import { clearSelectedSticker } from './stickersSlice'

export function StickerPreview({ sticker }: { sticker: api.Sticker }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  return (
    <PlatformPressable
      accessibilityLabel={t('chat:remove-sticker')}
      accessibilityHint={sticker.name}
      style={styles.tile}
      onPress={() => dispatch(clearSelectedSticker())}
    >
      <StickerImage uri={sticker.imageURL} name={sticker.name} style={styles.sticker} />
      <Icon kind="close_filled_24" color={colors.darkGray} style={styles.cross} />
    </PlatformPressable>
  )
}

/**
 * `end` rather than `right` puts the cross on the other side in right-to-left layouts.
 */
const styles = StyleSheet.create({
  tile: { flex: 1, maxWidth: LARGE_STICKER_WIDTH + spacings.tiny, padding: spacings.micro, borderRadius: 4 },
  sticker: { width: '100%' },
  cross: { position: 'absolute', top: 0, end: 0 },
})
