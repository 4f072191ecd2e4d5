/*
 * Puts the local opt-in banner at the head of a selling list, if the banners it gets include one
 * and the store says it is due. The first render that has both dispatches the thunk that marks it
 * as shown, and component state then keeps it up whatever the store's flag becomes.
 * `LocalOptInBanner` draws the content it is given, and its button leads to the list of local
 * eligible items.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import {
  AttributedString,
  colors,
  fromAPIButton,
  fromAPIColor,
  Image,
  spacings,
  TextButton,
  useHorizontalMargin,
} from '@/design'
import { api } from '@/schema/api'
import { markLocalEligibleItemsBannerShown } from '@/screen/listing/operations/listingPreferences'

export function SellingBanners({ banners }: { banners: api.MyTransactionsBannerContent[] }) {
  // Takes the first banner of this kind; banners of other kinds are passed over and draw nothing.
  const localOptIn = banners.find(({ kind }) => kind === api.MyTransactionsBannerContent.Kind.Kind_LOCAL_OPT_IN)
  const isDue = useAppSelector((state) => state.listing.settings.localEligibleItemsBannerShown.visible)
  const dispatch = useAppDispatch()
  const [isShown, setIsShown] = useState(false)

  // Counted once; it then stays for as long as this list does.
  const isFirstSight = !!localOptIn && isDue && !isShown
  useEffect(() => {
    // Setting `isShown` turns `isFirstSight` false, so the effect's next run stops here and the
    // banner is marked once per mount.
    if (!isFirstSight) return
    setIsShown(true)
    dispatch(markLocalEligibleItemsBannerShown())
  }, [dispatch, isFirstSight])

  // `isDue` covers the first render, before the effect has run; `isShown` covers the later ones,
  // when the flag may have gone false.
  return localOptIn && (isShown || isDue) ? <LocalOptInBanner content={localOptIn} /> : null
}

function LocalOptInBanner({ content }: { content: api.MyTransactionsBannerContent }) {
  const { title, subtitle, imageUrl, backgroundColor, button } = content
  const navigation = useAppNavigation()
  const look = button && fromAPIButton(button)

  return (
    <View
      style={[
        styles.banner,
        useHorizontalMargin(),
        { backgroundColor: colors[fromAPIColor(backgroundColor) ?? 'paperWhite'] },
      ]}
    >
      {imageUrl ? <Image source={{ uri: imageUrl }} urlTemplate="thumbnail" style={styles.picture} /> : null}
      <View style={styles.texts}>
        {title && <AttributedString value={title} typography="h5" />}
        {subtitle && <AttributedString value={subtitle} typography="p3" color="mediumGray" />}
        {button && (
          <TextButton
            kind={look?.kind ?? 'text'}
            size={look?.size ?? 'small'}
            omitPadding={look?.kind === 'text'}
            title={button.title}
            onPress={() => navigation.navigate('LocalEligibleItemsList')}
          />
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    gap: spacings.xSmall,
    padding: spacings.xSmall,
    paddingBottom: spacings.tiny,
    borderRadius: spacings.tiny,
  },
  picture: { width: spacings.large, height: spacings.large },
  texts: { flex: 1, alignItems: 'flex-start' },
})
