import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import {
  AttributedString,
  colors,
  Frame,
  Image,
  PlatformPressable,
  Pressable,
  spacings,
  useHorizontalMargin,
} from '@/design'
import { api } from '@/schema/api'
import { useFetchPostShippingWeightInfo } from '../adjustment/useFetchPostShippingWeightInfo'
import { os_invite_friend_tap } from '../orderEvents'
import { setBlockingInteraction } from '../orderStatusSlice'
import { useOrder } from '../useOrder'

const { Kind } = api.OrderStatusBannerContent

type Props = { content: api.OrderStatusBannerContent }
type ContentProps = Props & { onPress: () => void }

export function OrderStatusBanner({ content }: Props) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { itemId, orderId, track } = useOrder()
  const fetchWeightInfo = useFetchPostShippingWeightInfo()

  function invite() {
    track(os_invite_friend_tap)
    navigation.navigate('Referrals')
  }

  async function showAdjustment() {
    dispatch(setBlockingInteraction({ itemId, shouldBlockInteraction: true }))
    const shippingAdjustmentData = await fetchWeightInfo({ orderId })
    dispatch(setBlockingInteraction({ itemId, shouldBlockInteraction: false }))
    if (shippingAdjustmentData && navigation.isFocused())
      navigation.navigate('ShippingAdjustment', { itemId, shippingAdjustmentData })
  }

  if (content.kind === Kind.Kind_INVITE) return <InviteBannerContent content={content} onPress={invite} />
  if (content.kind === Kind.Kind_UNDERPAID)
    return <UnderpaidShippingBannerContent content={content} onPress={showAdjustment} />
  return null
}

function InviteBannerContent({ content: { title, bodyText, ctaText, imageUrl }, onPress }: ContentProps) {
  const margin = useHorizontalMargin()
  if (!title) return null
  return (
    <Frame style={[styles.frame, margin]}>
      <PlatformPressable accessibilityRole="button" style={[styles.row, styles.inside]} onPress={onPress}>
        <View style={[styles.fill, styles.lines]}>
          <AttributedString value={title} typography="h2" />
          {bodyText && <AttributedString value={bodyText} typography="p3" color="mediumGray" />}
          {ctaText && <AttributedString value={ctaText} typography="h5" color="primary" />}
        </View>
        {imageUrl ? <Image source={{ uri: imageUrl }} urlTemplate="thumbnail" style={styles.picture} /> : null}
      </PlatformPressable>
    </Frame>
  )
}

function UnderpaidShippingBannerContent({ content: { title, bodyText, ctaText, imageUrl }, onPress }: ContentProps) {
  const margin = useHorizontalMargin()
  if (!title) return null
  return (
    <View style={[styles.box, styles.inside, styles.lines, margin]}>
      <View style={styles.row}>
        {imageUrl ? <Image source={{ uri: imageUrl }} urlTemplate="thumbnail" style={styles.icon} /> : null}
        <AttributedString value={title} typography="h5" style={styles.fill} />
      </View>
      {bodyText && <AttributedString value={bodyText} typography="p3" />}
      {ctaText && (
        <Pressable accessibilityRole="button" hitSlop={spacings.xxSmall} style={styles.link} onPress={onPress}>
          <AttributedString value={ctaText} typography="h6" color="primary" />
        </Pressable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { marginTop: spacings.standard, marginBottom: spacings.tiny },
  box: { marginTop: spacings.tiny, borderRadius: spacings.tiny, backgroundColor: colors.paperWhite },
  inside: { padding: spacings.xSmall },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  lines: { gap: spacings.tiny },
  fill: { flex: 1 },
  link: { alignSelf: 'flex-start' },
  picture: { width: 72, height: 72 },
  icon: { width: spacings.standard, height: spacings.standard },
})
