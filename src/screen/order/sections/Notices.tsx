import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useWeb } from '@/core/web/useWeb'
import {
  AttributedString,
  colors,
  fromAPIColor,
  Icon,
  Image,
  ListItem,
  PlatformPressable,
  SectionTitle,
  spacings,
  Text,
  TextButton,
  useHorizontalMargin,
} from '@/design'
import { api } from '@/schema/api'
import { os_daredarazod_banner_tap } from '../orderEvents'
import { ServerButton } from '../ServerButton'
import { useOrder } from '../useOrder'

export function Inquiry({ content }: { content: api.OrderStatusInquiryContent }) {
  const { ctaTitle, action, kind, backgroundColor, indicatorColor } = content
  const { openURL } = useWeb()
  const { track } = useOrder()

  function open() {
    if (kind === api.OrderStatusInquiryContent.Kind.Kind_DAREDARAZOD) track(os_daredarazod_banner_tap)
    if (action?.kind === api.OrderStatusInquiryContent.Action.Kind.Kind_URL) openURL(action.url)
  }

  return (
    <PlatformPressable accessibilityRole="button" onPress={open}>
      <ListItem
        style={{ backgroundColor: colors[fromAPIColor(backgroundColor) ?? 'transparent'] }}
        bodyContent={ctaTitle && <AttributedString value={ctaTitle} typography="p2" />}
        endContent={<Icon kind="right_16" color={colors[fromAPIColor(indicatorColor) ?? 'darkGray']} />}
      />
    </PlatformPressable>
  )
}

export function OrderStatusText({ content: { message, linkActions } }: { content: api.OrderStatusTextContent }) {
  const navigation = useAppNavigation()
  const margin = useHorizontalMargin()
  const { itemId } = useOrder()

  function openLink(index: number) {
    if (linkActions[index]?.action !== api.OrderStatusTextContent.LinkAction.Action.Action_OPEN_FEEDBACK) return
    navigation.navigate('OrderCancellation', { screen: 'OrderCancelFeedback', params: { itemId } })
  }

  return (
    message && <AttributedString value={message} typography="p3" style={[styles.text, margin]} onLinkPress={openLink} />
  )
}

export function Tier({ content: { sellerTier } }: { content: api.OrderStatusTierContent }) {
  if (!sellerTier) return null
  const uri = sellerTier.images[0]?.url
  return (
    <ListItem
      startContent={uri ? <Image source={{ uri }} urlTemplate="thumbnail" style={styles.picture} /> : undefined}
      bodyContent={
        <>
          <Text typography="h5">{sellerTier.title}</Text>
          <Text typography="p3" color="mediumGray">
            {sellerTier.sellingFeeMessage}
          </Text>
        </>
      }
    />
  )
}

export function Info({ content }: { content: api.OrderStatusInfoContent }) {
  const { title, headerButtonTitle, headerButtonAction, imageUrl, message, buttons, buttonActions } = content
  const { openURL } = useWeb()

  function perform(action: api.OrderStatusInfoContent.ButtonAction | null | undefined) {
    if (action?.action === api.OrderStatusInfoContent.ButtonAction.Action.Action_URL) openURL(action.url)
  }

  const option = headerButtonTitle && (
    <TextButton
      kind="text"
      size="small"
      omitPadding
      title={headerButtonTitle}
      onPress={() => perform(headerButtonAction)}
    />
  )
  return (
    <>
      <SectionTitle title={title} option={option} />
      <ListItem
        startContent={
          imageUrl ? <Image source={{ uri: imageUrl }} urlTemplate="thumbnail" style={styles.picture} /> : undefined
        }
        bodyContent={message && <AttributedString value={message} typography="p2" />}
      />
      <View style={[styles.buttons, useHorizontalMargin()]}>
        {buttons.map((button, index) => (
          <ServerButton key={button.title} button={button} onPress={() => perform(buttonActions[index])} />
        ))}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  text: { textAlign: 'center', paddingBottom: spacings.standard },
  picture: { width: spacings.large, height: spacings.large },
  buttons: { gap: spacings.tiny, paddingBottom: spacings.xSmall },
})
