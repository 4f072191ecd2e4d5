import { StyleSheet } from 'react-native'
import { ContentCardType } from '@/core/content-cards/contentCards'
import { usePastTimeFormat } from '@/core/format/dateTimeHooks'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import {
  colors,
  Frame,
  Icon,
  Illustration,
  Image,
  PlatformPressable,
  spacings,
  TableCellWithImage,
  testIDs,
  useIsAccessibilityFontScale,
} from '@/design'
import bellArt from '@/design/art/spot-bell.svg'
import { braze, type ContentCard } from '@/platform/braze'

type Props = { card: ContentCard }

export function NotificationItem({ card }: Props) {
  const { format } = usePastTimeFormat()
  const hasLargeText = useIsAccessibilityFontScale()
  const created = typeof card.extras?.created === 'string' ? Number(card.extras.created) : card.created
  const time = Number.isFinite(created) && format(created, hasLargeText)
  return (
    <PlatformPressable
      useForeground
      testID={testIDs.notificationsScreen.notificationItem.ID}
      onPress={useNotificationItemPressed(card)}
    >
      <TableCellWithImage {...cellOf(card)} {...(hasLargeText ? { bottom: time } : { end: time })} />
    </PlatformPressable>
  )
}

export function PinnedNotification({ card }: Props) {
  return (
    <Frame withShadow style={styles.pinned}>
      <PlatformPressable useForeground onPress={useNotificationItemPressed(card)}>
        <TableCellWithImage
          {...cellOf(card)}
          startSize="small"
          end={({ iconColor }) => <Icon kind="pin_16" color={iconColor} />}
        />
      </PlatformPressable>
    </Frame>
  )
}

const cellOf = ({ type, image, title, cardDescription, viewed }: ContentCard) => ({
  // A banner is a wide strip, and a square cut from it shows next to nothing.
  start:
    type === ContentCardType.Banner ? (
      <Illustration source={bellArt} style={styles.image} />
    ) : (
      image && <Image source={{ uri: image }} urlTemplate="thumbnail" style={styles.image} />
    ),
  title,
  titleStyle: 'semibold' as const,
  isTitleMultipleLines: true,
  body: cardDescription,
  style: viewed ? styles.viewed : styles.new,
})

function useNotificationItemPressed({ id, url }: ContentCard) {
  const links = useDeepLinking('useNotificationItemPressed')
  return () => {
    braze.logContentCardClicked(id)
    if (url) links.handle(url)
  }
}

const styles = StyleSheet.create({
  pinned: { margin: spacings.xSmall },
  image: { width: '100%', height: '100%', borderRadius: 4 },
  viewed: { backgroundColor: colors.white },
  new: { backgroundColor: colors.primaryHighlight },
})
