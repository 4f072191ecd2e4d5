import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, IconButton, spacings, Text, TextButton, useIsAccessibilityFontScale } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { chat_meetup_request_send_tap, item_meetup_request_send_tap } from '../chatEvents'
import { useSendMeetupMessage } from './meetupHooks'
import { useCloseSheet } from './useCloseSheet'

export function ChatMeetupRequestBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { openPath } = useHelpCenter()
  const { source, isSeller, ...chat } = useAppRouteParams('ChatMeetupRequestBottomSheet')
  const { sendMeetupMessage } = useSendMeetupMessage(chat)
  const { isBusy, run } = useBusyAction()
  const close = useCloseSheet()
  const isStacked = useIsAccessibilityFontScale()

  async function send() {
    if (source === 'chat') dispatch(chat_meetup_request_send_tap.trackThunk({ isSeller }))
    else dispatch(item_meetup_request_send_tap.trackThunk())
    if (await sendMeetupMessage(api.MeetupChatAttachment.MessageType.PENDING)) close()
  }

  const buttons = (
    <View style={[styles.buttons, isStacked && styles.stacked]}>
      <TextButton
        kind="outlinedPrimary"
        title={t('chat:meetup.request-bottom-sheet.never-mind')}
        style={!isStacked && styles.button}
        onPress={close}
      />
      <TextButton
        kind="filledPrimary"
        title={t('chat:meetup.request-bottom-sheet.send-request')}
        style={!isStacked && styles.button}
        onPress={() => run(send)}
      />
    </View>
  )

  return (
    <BottomSheetScreen
      title={t('chat:meetup.request-bottom-sheet.title')}
      dynamicContentHeight
      isLoading={isBusy}
      footer={buttons}
    >
      <BottomSheetScrollView>
        <Text typography="p2">{t('chat:meetup.request-bottom-sheet.message')}</Text>
        <View style={styles.help}>
          <IconButton
            type={{ name: 'iconOnly', size: 'small' }}
            iconKind="help_outline_16"
            iconColor={colors.mediumGray}
            accessibilityLabel={t('common:help')}
            onPress={() => openPath(HelpCenterUrlPaths.TOPICS.MEETUP)}
          />
          <Text typography="p3">{t('chat:meetup.request-bottom-sheet.help')}</Text>
        </View>
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  help: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro, marginTop: spacings.xxSmall },
  buttons: { flexDirection: 'row', gap: spacings.xSmall },
  stacked: { flexDirection: 'column' },
  button: { flex: 1 },
})
