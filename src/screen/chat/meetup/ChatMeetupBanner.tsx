import { useCallback, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import {
  AttributedString,
  colors,
  fromAPIButton,
  IconButton,
  Image,
  PopoverMode,
  spacings,
  TextButton,
  Tooltip,
} from '@/design'
import { api } from '@/schema/api'
import { chat_ask_to_meetup_tap } from '../chatEvents'
import { useChatContext, useCurrentUserIsSeller } from '../state/chatHooks'

const { Action } = api.ChatMeetupBanner.ButtonAction

export function ChatMeetupBanner({ banner }: { banner: api.ChatMeetupBanner }) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { itemId, guestId, itemDetailStateId } = useChatContext()
  const isSeller = useCurrentUserIsSeller()

  function perform(action: api.ChatMeetupBanner.ButtonAction.Action | undefined) {
    if (action === Action.Action_ASK_TO_PICKUP) {
      dispatch(chat_ask_to_meetup_tap.trackThunk({ isSeller }))
      navigation.navigate('ChatMeetupRequestBottomSheet', {
        itemId,
        guestId,
        itemDetailStateId,
        source: 'chat',
        isSeller,
      })
    } else if (action === Action.Action_OPEN_MEETUP_SURVEY) {
      navigation.navigate('ChatMeetupCompletionSurveyBottomSheet', { itemId, buyerId: guestId, isSeller })
    }
  }

  return (
    <View style={styles.banner}>
      <Image source={{ uri: banner.imageUrl }} urlTemplate="none" style={styles.image} />
      <View style={styles.titleRow}>
        {banner.title && <AttributedString value={banner.title} typography="p3" style={styles.title} />}
        {banner.tooltipBody !== '' && <Help body={banner.tooltipBody} />}
      </View>
      {banner.buttons.map((button, position) => {
        const { kind = 'text', size = 'small' } = fromAPIButton(button)
        return (
          <TextButton
            key={button.title}
            kind={kind}
            size={size}
            title={button.title}
            omitPadding={kind === 'text'}
            onPress={() => perform(banner.buttonActions[position]?.action)}
          />
        )
      })}
    </View>
  )
}

function Help({ body }: { body: string }) {
  const { t } = useTranslation()
  const [isVisible, setIsVisible] = useState(false)
  const close = useCallback(() => setIsVisible(false), [])
  return (
    <Tooltip isVisible={isVisible} mode={PopoverMode.RN_MODAL} body={body} onRequestClose={close}>
      <IconButton
        type={{ name: 'iconOnly', size: 'small' }}
        iconKind="help_outline_16"
        iconColor={colors.mediumGray}
        accessibilityLabel={t('accessibility:find-out-more')}
        onPress={() => setIsVisible(true)}
      />
    </Tooltip>
  )
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacings.tiny,
    rowGap: spacings.micro,
    paddingHorizontal: spacings.xSmall,
    paddingVertical: spacings.tiny,
    backgroundColor: colors.primaryHighlight,
  },
  image: { width: 32, height: 32, borderRadius: 16 },
  titleRow: { flexGrow: 1, flexBasis: 120, flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  title: { flexShrink: 1 },
})
