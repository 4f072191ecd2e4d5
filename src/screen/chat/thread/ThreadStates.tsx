import { createContext, use } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { refusalOf } from '@/core/api/apiError'
import { useAppSelector } from '@/core/store/hooks'
import { ErrorScreenOverlay, Illustration, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import chatStart from '@/design/art/chat-start.svg'

export function ErrorChatScreen({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  const { t } = useTranslation()
  return (
    <ErrorScreenOverlay
      errorHeadline={t('chat:error-screen.title')}
      errorMessageBody={refusalOf({ payload: error })?.message || undefined}
      ctaButtonProps={{ title: t('chat:error-screen.retry'), onPress: onRetry }}
    />
  )
}

export const IsStickerDrawerOpenContext = createContext(false)

export function EmptyThread({ headline, body }: { headline: string; body: string }) {
  const isKeyboardShown = useAppSelector((state) => state.system.isKeyboardShown)
  const hasRoom = !use(IsStickerDrawerOpenContext) && !isKeyboardShown
  return (
    <View style={styles.area}>
      <ZeroState
        top={hasRoom && <Illustration source={chatStart} size={ZERO_STATE_TOP_SIZE} />}
        headline={headline}
        body={body}
        style={styles.block}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  area: { flex: 1, justifyContent: 'center', overflow: 'hidden' },
  block: { marginBottom: 0 },
})
