import { type ReactNode, useLayoutEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { isItemStatusSold } from '@/core/item/itemStatus'
import { useListingContext } from '@/core/listing/listingContext'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { ErrorScreenOverlay, PlatformKeyboardAvoidingView } from '@/design'
import { useFillFromItem } from '../hooks/useFillFromItem'
import { useAuthenticationInProcess, useListingForm } from '../hooks/useListingForm'
import { NavigationButton } from '../submit/ListButton'
import { AuthenticationInProcessBanner, EditAuthenticatedItemBanner, ListingDraftBanner } from './banners'
import { ListingNavigationCloseButton } from './ListingNavigationCloseButton'

/** What the regular and the lite form have around their fields: header buttons, banners and a failed fill. */
export function ListingFrame({ children }: { children: ReactNode }) {
  const navigation = useAppNavigation()
  const fill = useFillFromItem()
  const hasFailed = useListingForm(({ fillStatus }) => fillStatus === 'failed' || fillStatus === 'gone')
  const isLocked = !!useAuthenticationInProcess()

  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <NavigationButton /> }), [navigation])

  return (
    <ListingPage>
      <ListingNavigationCloseButton />
      {hasFailed ? (
        <FillFailure onRetry={fill} />
      ) : (
        <View style={styles.fill}>
          <ListingDraftBanner />
          <AuthenticationInProcessBanner />
          <EditAuthenticatedItemBanner />
          <View aria-hidden={isLocked} style={styles.fill}>
            {children}
          </View>
        </View>
      )}
    </ListingPage>
  )
}

function FillFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation()
  const { args, complete } = useListingContext()
  const isGone = useListingForm((form) => form.fillStatus === 'gone')
  const isSold = useAppSelector(
    ({ entity }) => args.mode === 'edit' && isItemStatusSold(entity.items[args.itemId]?.status),
  )

  if (!isSold && !isGone) {
    return <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: onRetry }} />
  }
  const reason = isSold ? 'sold-meanwhile' : 'deleted-meanwhile'
  return (
    <ErrorScreenOverlay
      top={undefined}
      errorHeadline={t(`listing:${reason}.headline`)}
      errorMessageBody={t(`listing:${reason}.body`)}
      ctaButtonProps={{ title: t('common:go-back'), onPress: () => complete() }}
    />
  )
}

/** Keeps a screen of the listing stack above the keyboard. */
export function ListingPage({ children }: { children: ReactNode }) {
  const { top } = useSafeAreaInsets()
  return (
    <PlatformKeyboardAvoidingView keyboardVerticalOffset={top + HEADER_HEIGHT} style={styles.fill}>
      {children}
    </PlatformKeyboardAvoidingView>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
