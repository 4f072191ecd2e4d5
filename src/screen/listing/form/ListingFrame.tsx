import { type ReactNode, useLayoutEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { ErrorScreenOverlay, PlatformKeyboardAvoidingView } from '@/design'
import { useFillFromItem } from '../hooks/useFillFromItem'
import { useListingForm } from '../hooks/useListingForm'
import { NavigationButton } from '../submit/ListButton'
import { AuthenticationInProcessBanner, EditAuthenticatedItemBanner, ListingDraftBanner } from './banners'
import { ListingNavigationCloseButton } from './ListingNavigationCloseButton'

/** What the regular and the lite form have around their fields: header buttons, banners and a failed fill. */
export function ListingFrame({ children }: { children: ReactNode }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const fill = useFillFromItem()
  const hasFailed = useListingForm((form) => form.fillStatus === 'failed')

  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <NavigationButton /> }), [navigation])

  return (
    <ListingPage>
      <ListingNavigationCloseButton />
      {hasFailed ? (
        <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: fill }} />
      ) : (
        <View style={styles.fill}>
          <ListingDraftBanner />
          <AuthenticationInProcessBanner />
          <EditAuthenticatedItemBanner />
          {children}
        </View>
      )}
    </ListingPage>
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
