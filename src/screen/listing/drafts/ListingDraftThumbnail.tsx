import { StyleSheet } from 'react-native'
import { Illustration, Image, startSizes } from '@/design'
import noPhotoArt from '@/design/art/no-photo.svg'

export function ListingDraftThumbnail({ photoUrl }: { photoUrl?: string }) {
  if (!photoUrl) return <Illustration source={noPhotoArt} style={styles.photo} />
  return <Image source={{ uri: photoUrl }} urlTemplate="thumbnail" accessibilityLabel="" style={styles.photo} />
}

const styles = StyleSheet.create({
  photo: { width: startSizes.regular, height: startSizes.regular, borderRadius: 2 },
})
