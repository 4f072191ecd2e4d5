import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useAppDispatch } from '@/core/store/hooks'
import { Banner, fromAPIButton, fromAPIColor, Image, spacings, TextButton, type TextProps } from '@/design'
import { api } from '@/schema/api'
import { noticeEventsOf } from './noticeEvents'
import { ServerText } from './serverContent'

export function HomeNoticeBanner({ content }: { content: api.HomeNoticeBannerContent }) {
  const { kind, title, body, buttons, linkActions, buttonActions } = content
  const dispatch = useAppDispatch()
  const { handle } = useDeepLinking('HomeNoticeBanner')
  const icon = content.icons.find(
    ({ iconType }) => iconType === api.HomeNoticeBannerContent.Icon.IconType.IconType_TITLE,
  )

  useEffect(() => {
    const events = noticeEventsOf(kind)
    if (events) dispatch(events.view)
  }, [kind, dispatch])

  function follow(action: { url: string } | undefined) {
    if (action) handle(action.url)
  }

  function pressButton(index: number) {
    const events = noticeEventsOf(kind)
    if (events) dispatch(events.tap)
    follow(buttonActions[index])
  }

  return (
    <Banner
      backgroundColor={fromAPIColor(content.backgroundColor)}
      titleStart={icon && <Image source={{ uri: icon.imageUrl }} urlTemplate="none" style={styles.icon} />}
      title={title}
      body={(textProps: TextProps) => (
        <ServerText value={body} {...textProps} onLinkPress={(index) => follow(linkActions[index])} />
      )}
      bottom={buttons.length > 0 && <Buttons buttons={buttons} onPress={pressButton} />}
    />
  )
}

function Buttons({ buttons, onPress }: { buttons: api.DesignSystem.Button[]; onPress: (index: number) => void }) {
  const isAlone = buttons.length === 1
  return (
    <View style={styles.buttons}>
      {buttons.map((button, position) => {
        const { kind = 'filledPrimary', size } = fromAPIButton(button)
        return (
          <TextButton
            key={position}
            kind={kind}
            size={size}
            title={button.title}
            omitPadding={isAlone && kind === 'text'}
            style={!isAlone && styles.share}
            onPress={() => onPress(position)}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  icon: { width: spacings.small, height: spacings.small },
  buttons: { flex: 1, flexDirection: 'row', gap: spacings.xSmall },
  share: { flex: 1 },
})
