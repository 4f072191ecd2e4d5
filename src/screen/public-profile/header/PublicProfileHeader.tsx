import { type ReactNode, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import {
  Banner,
  colors,
  Icon,
  Image,
  Link,
  spacings,
  Text,
  TextButton,
  useHorizontalMargin,
  useHorizontalPadding,
} from '@/design'
import { api } from '@/schema/api'
import { selectPublicProfile } from '../publicProfileSlice'
import { PublicProfileButtons } from './PublicProfileButtons'
import { PublicProfileSummary } from './PublicProfileSummary'

type Props = Pick<ViewProps, 'onLayout'> & {
  user: api.User
  profile: api.UserProfile
  numItems: number
  appliedFilterCount: number
  searchFacetGroups: ReactNode
  searchBar?: ReactNode
}

export function PublicProfileHeader({
  user,
  profile,
  numItems,
  appliedFilterCount,
  searchFacetGroups,
  searchBar,
  onLayout,
}: Props) {
  const { t } = useTranslation()
  const padding = useHorizontalPadding()
  const banner = useAppSelector((state) => selectPublicProfile(state, user.id)?.data?.infoBanner)

  return (
    <View style={styles.header} onLayout={onLayout}>
      <PublicProfileSummary user={user} profile={profile} />
      <PublicProfileButtons userId={user.id} />
      {banner?.isVisible && <PublicProfileInfoBanner key={banner.title} banner={banner} />}
      <BundleBanner
        sellerName={user.name}
        itemImageUrl={profile.bundleBannerItemPhotoUrl}
        numberOfItemsInMyCart={profile.numberOfItemsInMyCart}
      />
      <View>
        {(numItems > 0 || appliedFilterCount > 0) && (
          <>
            <Text typography="h5" style={[styles.count, padding]}>
              {t('public-profile:labels.item-count', { count: numItems })}
            </Text>
            {searchFacetGroups}
          </>
        )}
        {searchBar && <View style={styles.searchBar}>{searchBar}</View>}
      </View>
    </View>
  )
}

function PublicProfileInfoBanner({ banner }: { banner: api.UserProfileInfoBanner }) {
  const navigation = useAppNavigation()
  const [isClosed, setIsClosed] = useState(false)
  if (isClosed) return null

  function act() {
    if (banner.action === api.UserProfileInfoBanner.ActionKind.MANAGE_NOTIFICATION_SETTINGS)
      navigation.navigate('NotificationsSettings')
  }

  return (
    <Banner
      titleStart={<Icon kind="warning_outline_24" color={colors.negative} />}
      title={banner.title}
      body={banner.message}
      bottom={
        banner.ctaText ? (
          <Link typography="p2" onPress={act}>
            {banner.ctaText}
          </Link>
        ) : undefined
      }
      onClose={() => setIsClosed(true)}
    />
  )
}

type BundleProps = { sellerName: string; itemImageUrl: string; numberOfItemsInMyCart: number }

function BundleBanner({ sellerName, itemImageUrl, numberOfItemsInMyCart: count }: BundleProps) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const margin = useHorizontalMargin()
  if (count <= 0) return null
  return (
    <View style={[styles.bundle, margin]}>
      <View style={styles.bundleRow}>
        <ItemImageFromUrl itemImageUrl={itemImageUrl} isBundle={count > 1} />
        <Text typography="p2" style={styles.fill}>
          {t('public-profile:labels.bundle-banner', { count, sellerName })}
        </Text>
      </View>
      {count > 1 && (
        <TextButton
          kind="outlinedPrimary"
          size="small"
          title={t('cart:go-to-cart')}
          onPress={() => navigation.navigate('Cart', {})}
        />
      )}
    </View>
  )
}

function ItemImageFromUrl({ itemImageUrl, isBundle }: { itemImageUrl: string; isBundle: boolean }) {
  return (
    <View aria-hidden style={isBundle && styles.stack}>
      {isBundle && <View style={[styles.photo, styles.photoBehind]} />}
      <Image source={{ uri: itemImageUrl }} urlTemplate="thumbnail" style={styles.photo} />
    </View>
  )
}

const styles = StyleSheet.create({
  header: { gap: spacings.xSmall },
  count: { marginTop: spacings.tiny },
  searchBar: { paddingBottom: spacings.xxSmall },
  bundle: {
    gap: spacings.xxSmall,
    padding: spacings.xxSmall,
    borderRadius: 4,
    backgroundColor: colors.primaryHighlight,
  },
  bundleRow: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  fill: { flex: 1 },
  stack: { paddingTop: spacings.tiny, paddingStart: spacings.tiny },
  photo: { width: spacings.large, height: spacings.large, borderRadius: 2 },
  photoBehind: { position: 'absolute', top: 0, start: 0, backgroundColor: colors.lightGray },
})
