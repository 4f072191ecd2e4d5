import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import {
  colors,
  Icon,
  Image,
  LoadingState,
  maxFontSizeMultipliers,
  Pressable,
  spacings,
  Text,
  withOpacity,
} from '@/design'
import type { api } from '@/schema/api'
import { useItemAuthenticationContext } from './itemAuthenticationContext'
import { deletePhoto, selectEntries, setActivePhotoTypeId } from './itemAuthenticationSlice'

type Props = { type: api.AssessmentPhotoType; isInCamera?: boolean; onPress: () => void }

const SIZE = 80
const BADGE_SIZE = 24

/** The photo of one type, or the drawing that asks for it. */
export function PhotoTypeThumbnail({ type, isInCamera = false, onPress }: Props) {
  const photoTypeId = String(type.id)
  const { itemId } = useItemAuthenticationContext().args
  const photo = useAppSelector((state) => selectEntries(state, itemId).photos[photoTypeId])
  const isActive =
    useAppSelector((state) => selectEntries(state, itemId).activePhotoTypeId === photoTypeId) && isInCamera

  return (
    <View style={styles.thumbnail}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={type.photoLabel}
        accessibilityHint={type.guideTitle}
        aria-selected={isActive}
        aria-busy={photo?.isUploading}
        disabled={isInCamera && !!photo?.uri}
        style={styles.choice}
        onPress={onPress}
      >
        <View style={[styles.picture, isActive && styles.active, isInCamera && !isActive && !photo && styles.waiting]}>
          <Image
            source={{ uri: photo?.uri ?? type.iconImageUrl }}
            urlTemplate="none"
            style={photo?.uri ? styles.photo : styles.drawing}
          />
          {photo?.isUploading && <LoadingState size="small" style={styles.spinner} />}
        </View>
        <Text
          typography="p4"
          color={isInCamera ? 'white' : 'darkGray'}
          maxFontSizeMultiplier={maxFontSizeMultipliers.small}
          style={styles.label}
        >
          {type.photoLabel}
        </Text>
      </Pressable>
      {photo?.uri !== undefined && <DeleteBadge photoTypeId={photoTypeId} />}
    </View>
  )
}

function DeleteBadge({ photoTypeId }: { photoTypeId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { itemId } = useItemAuthenticationContext().args

  function remove() {
    dispatch(deletePhoto({ itemId, photoTypeId }))
    dispatch(setActivePhotoTypeId({ itemId, photoTypeId }))
  }

  const ask = () =>
    showAlert({
      message: t('item-authentication-camera-modal:delete-confirmation'),
      actionButtons: [{ text: t('common:delete'), style: 'destructive', onPress: remove }],
    })

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('common:delete')}
      hitSlop={10}
      style={styles.badge}
      onPress={ask}
    >
      <Icon kind="close_16" />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  thumbnail: { width: SIZE },
  choice: { gap: spacings.micro },
  picture: {
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: colors.paperWhite,
  },
  active: { borderWidth: 3, borderColor: colors.primary },
  waiting: { opacity: 0.7 },
  photo: { position: 'absolute', inset: 0 },
  drawing: { width: 48, height: 48 },
  spinner: { position: 'absolute', inset: 0, backgroundColor: withOpacity(colors.black, 0.5) },
  label: { textAlign: 'center' },
  badge: {
    position: 'absolute',
    top: -spacings.micro,
    end: -spacings.micro,
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE_SIZE / 2,
    backgroundColor: colors.white,
    boxShadow: `0 0 4px ${withOpacity(colors.black, 0.24)}`,
  },
})
