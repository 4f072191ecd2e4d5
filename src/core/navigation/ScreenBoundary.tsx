import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Boundary } from '@/core/ui/Boundary'
import { colors, ErrorScreenOverlay, spacings } from '@/design'
import { NavigationBackButton } from './NavigationBackButton'
import { useAppNavigation } from './useAppNavigation'

type Props = {
  /** A screen without the stack's header loses its way back when it fails, so it gets one here. */
  needsBackButton?: boolean
  children: ReactNode
}

export function ScreenBoundary({ needsBackButton = false, children }: Props) {
  return (
    <Boundary fallback={(retry) => <Failure needsBackButton={needsBackButton} onRetry={retry} />}>{children}</Boundary>
  )
}

function Failure({ needsBackButton, onRetry }: { needsBackButton: boolean; onRetry: () => void }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { top } = useSafeAreaInsets()
  return (
    <View style={styles.screen}>
      <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: onRetry }} />
      {needsBackButton && (
        <View style={[styles.back, { marginTop: top }]}>
          <NavigationBackButton canGoBack={navigation.canGoBack()} onPress={() => navigation.goBack()} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  back: { position: 'absolute', top: spacings.tiny, start: spacings.tiny },
})
