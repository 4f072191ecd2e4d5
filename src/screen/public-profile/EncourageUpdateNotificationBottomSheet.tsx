import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { follow_dialog_notification_off_tap, follow_dialog_notification_on_tap } from '@/core/user/profileEvents'
import { Illustration, spacings, Text, TextButton } from '@/design'
import followUpdates from '@/design/art/follow-updates.svg'

export function EncourageUpdateNotificationBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { userId, contents, onTurnOnClicked } = useAppRouteParams('PublicProfileEncourageUpdateNotificationBottomSheet')
  const hasAnswered = useRef(false)

  function answer(turnsOn: boolean) {
    if (hasAnswered.current) return
    hasAnswered.current = true
    dispatch((turnsOn ? follow_dialog_notification_on_tap : follow_dialog_notification_off_tap).trackThunk({ userId }))
    if (turnsOn) onTurnOnClicked()
    navigation.goBack()
  }

  return (
    <BottomSheetScreen dynamicContentHeight>
      <BottomSheetScrollView style={styles.column}>
        <Illustration source={followUpdates} size={140} style={styles.art} />
        <Text typography="h4" accessibilityRole="header" style={styles.centered}>
          {contents.title}
        </Text>
        <Text typography="p2" style={styles.centered}>
          {contents.message}
        </Text>
        <Text typography="p3" color="mediumGray" style={[styles.centered, styles.last]}>
          {contents.subMessage}
        </Text>
        <TextButton kind="filledPrimary" title={t('public-profile:buttons.turn-on')} onPress={() => answer(true)} />
        <TextButton kind="text" title={t('public-profile:buttons.not-now')} onPress={() => answer(false)} />
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  column: { gap: spacings.tiny },
  art: { alignSelf: 'center' },
  centered: { textAlign: 'center' },
  last: { marginBottom: spacings.xSmall },
})
