import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_NUMBER_OF_LISTING_PHOTOS } from '@/core/listing/listingLimits'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import {
  colors,
  Frame,
  Icon,
  Illustration,
  Image,
  LoadingStateOverlay,
  maxFontSizeMultipliers,
  PlatformPressable,
  Pressable,
  spacings,
  Text,
  usePixelRatioFontScale,
  withOpacity,
} from '@/design'
import cameraArt from '@/design/art/spot-camera.svg'
import { useListingForm } from '../hooks/useListingForm'
import { sell_add_photo_tap } from '../listingEvents'

type Styled = { style?: StyleProp<ViewStyle> }

export function Cell({ style, children, onPress }: Styled & { children?: ReactNode; onPress?: () => void }) {
  const Area = onPress ? PlatformPressable : View
  return (
    <Frame style={[styles.cell, style]}>
      <Area {...(onPress && { onPress })} style={styles.area}>
        {children}
      </Area>
    </Frame>
  )
}

/** Without `onPress` the photo is only shown. */
export function Photo({ index, style, onPress }: Styled & { index: number; onPress?: () => void }) {
  const { t } = useTranslation()
  const photo = useListingForm((form) => form.photos[index])
  const isBeingRead = useListingForm((form) => index === 0 && !!form.isFetchingSimilarSkusForImage)
  if (!photo) return null
  const isLoading = photo.state === 'uploading' || isBeingRead

  return (
    <Frame color="lightGray" style={[styles.cell, style]}>
      <Pressable
        accessibilityRole={onPress ? 'imagebutton' : 'image'}
        accessibilityLabel={t('listing:a11y.photo', { index: index + 1 })}
        aria-busy={isLoading}
        style={styles.area}
        onPress={onPress}
      >
        <Image source={{ uri: photo.uri }} urlTemplate="thumbnail" style={StyleSheet.absoluteFill} />
        {onPress && (
          <Text
            typography="p5"
            color="white"
            maxFontSizeMultiplier={maxFontSizeMultipliers.minA11y}
            style={styles.edit}
          >
            {t('common:edit')}
          </Text>
        )}
        {isLoading && <LoadingStateOverlay />}
      </Pressable>
    </Frame>
  )
}

export function Add({ style }: Styled) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id, isLiteListing } = useListingContext()
  const count = useListingForm((form) => form.photos.length)
  const inset = usePixelRatioFontScale() > 1 ? 0 : spacings.xSmall
  const text = {
    maxFontSizeMultiplier: maxFontSizeMultipliers.minA11y,
    style: [styles.addText, { paddingHorizontal: inset }],
  }

  function openCamera() {
    dispatch(sell_add_photo_tap.trackThunk(id))
    navigation.navigate('Camera', { index: count })
  }

  return (
    <Cell style={style} onPress={openCamera}>
      {isLiteListing ? (
        <>
          <Illustration source={cameraArt} size={36} />
          <Text typography="h6" {...text}>
            {t('listing:lite-listing.add-photo')}
          </Text>
        </>
      ) : (
        <>
          <Icon kind="camera" color={colors.primary} />
          <Text typography="p5" color="primary" {...text}>
            {t('listing:add-photo-title', { count: MAX_NUMBER_OF_LISTING_PHOTOS })}
          </Text>
        </>
      )}
    </Cell>
  )
}

const styles = StyleSheet.create({
  cell: { backgroundColor: colors.white },
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacings.nano },
  addText: { textAlign: 'center' },
  edit: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    paddingHorizontal: 6,
    paddingVertical: 1,
    backgroundColor: withOpacity(colors.black, 0.5),
  },
})
