import { Illustration, Image, startSizes } from '@/design'
import noPhotoArt from '@/design/art/no-photo.svg'

export function ListingDraftThumbnail({ photoUrl, size = startSizes.regular }: { photoUrl?: string; size?: number }) {
  const style = { width: size, height: size, borderRadius: 2 }
  if (!photoUrl) return <Illustration source={noPhotoArt} style={style} />
  return <Image source={{ uri: photoUrl }} urlTemplate="thumbnail" accessibilityIgnoresInvertColors style={style} />
}
