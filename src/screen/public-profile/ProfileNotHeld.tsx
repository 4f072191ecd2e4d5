import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { colors, Icon, LoadingStateOverlay, ZeroState } from '@/design'

const ICON_SIZE = 95

type Props = { failure?: { message: string }; onRetry: () => void }

/** In the place of a profile that is loading or has failed to. */
export function ProfileNotHeld({ failure, onRetry }: Props) {
  const { t } = useTranslation()
  if (!failure) return <LoadingStateOverlay />
  return (
    <View style={styles.screen}>
      <ZeroState
        top={<Icon kind="warning_outline_24" size={ICON_SIZE} color={colors.lightGray} />}
        headline={t('public-profile:error-screen.headline')}
        body={failure.message}
        ctaButtonProps={{ title: t('public-profile:error-screen.cta'), onPress: onRetry }}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center' },
})
