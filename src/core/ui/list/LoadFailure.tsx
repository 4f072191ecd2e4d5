import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ErrorScreenOverlay } from '@/design'

/** Fills the place of what could not be loaded. */
export function LoadFailure({ onRetry }: { onRetry?: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={styles.fill}>
      <ErrorScreenOverlay ctaButtonProps={onRetry && { title: t('common:retry'), onPress: () => onRetry() }} />
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
