/*
 * Draws a banner with an optional icon, title and subtitle, and makes it pressable if its type
 * leads somewhere. useBannerAction turns the type and url into a handler or undefined, and that
 * one result decides the row's component, its button role and the arrow. Size and background come
 * from the backend, with fallbacks for values this app doesn't know.
 */
import { useContext } from 'react'
import { StyleSheet, View } from 'react-native'
import { ItemDetailContext } from '@/core/item/ItemDetailContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { useWeb } from '@/core/web/useWeb'
import {
  AttributedString,
  clipsRipple,
  colors,
  fromAPIColor,
  Icon,
  Image,
  PlatformPressable,
  spacings,
  useGrids,
} from '@/design'
import { api } from '@/schema/api'

type Props = { content: api.ItemDetailServiceBannerContent }

const { Size, Type } = api.ItemDetailServiceBannerContent

/**
 * Icon edge, title style and vertical padding change together with the size. A medium banner, for
 * instance, gets a 48 point icon and an h5 title.
 */
const sizes = {
  [Size.Size_XSMALL]: { icon: 20, typography: 'p3', paddingVertical: spacings.tiny },
  [Size.Size_SMALL]: { icon: 32, typography: 'h6', paddingVertical: spacings.xxSmall },
  [Size.Size_MEDIUM]: { icon: 48, typography: 'h5', paddingVertical: spacings.xSmall },
} as const

export function ItemDetailServiceBanner({ content }: Props) {
  const { iconUrl, title, subtitle } = content
  const { margin } = useGrids()
  const onPress = useBannerAction(content)
  // A size without an entry in the table is drawn as small, so the destructuring can't fail on a
  // new backend value.
  const { icon, typography, paddingVertical } = sizes[content.size] ?? sizes[Size.Size_SMALL]
  const backgroundColor = colors[fromAPIColor(content.backgroundColor) ?? 'transparent']
  // A plain View keeps a banner without an action from reacting to touches or being announced as a
  // button.
  const Row = onPress ? PlatformPressable : View

  return (
    <View style={[styles.place, { paddingHorizontal: margin }]}>
      <Row
        {...(onPress && { onPress, useForeground: true, hitSlop: spacings.micro, accessibilityRole: 'button' })}
        style={[styles.row, { paddingVertical, backgroundColor }]}
      >
        {iconUrl ? <Image source={{ uri: iconUrl }} urlTemplate="none" style={{ width: icon, height: icon }} /> : null}
        <View style={styles.texts}>
          {title && <AttributedString value={title} typography={typography} />}
          {subtitle && <AttributedString value={subtitle} typography="p4" color="mediumGray" />}
        </View>
        {onPress && <Icon kind="right_16" color={colors.mediumGray} style={styles.arrow} />}
      </Row>
    </View>
  )
}

function useBannerAction({ type, url, itemId }: Props['content']) {
  const navigation = useAppNavigation()
  const { openURL } = useWeb()
  const { openPath } = useHelpCenter()
  // Read with useContext and optional chaining, so a banner also works outside an item detail
  // screen; the id is then undefined.
  const itemDetailStateId = useContext(ItemDetailContext)?.itemDetailState.id

  // This check comes before the one for the url because the bottom sheet needs none.
  if (type === Type.Type_LOCAL_CHECKOUT) {
    return () => navigation.navigate('ItemDetailLocalCheckoutBottomSheet', { itemId, itemDetailStateId })
  }
  if (!url) return undefined
  if (type === Type.Type_WEB || type === Type.Type_AUTHENTICATE_VIEW_RECEIPT) return () => openURL(url)
  // Here the url is treated as a help center path. Other types end as undefined even when they
  // carry a url, which leaves the banner static.
  return type === Type.Type_QUADPAY ? () => openPath(url) : undefined
}

const styles = StyleSheet.create({
  place: { paddingBottom: spacings.xSmall },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    paddingHorizontal: spacings.xxSmall,
    borderRadius: 8,
    ...clipsRipple,
  },
  texts: { flex: 1 },
  arrow: { marginEnd: -5 },
})
