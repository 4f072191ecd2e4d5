import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { saysGone } from '@/core/api/apiError'
import type { Failure } from '@/core/store/loadable'
import { ErrorScreenOverlay } from '@/design'

/** Fills the place of what could not be loaded. What no longer exists is not blamed on the connection. */
export function LoadFailure({ failure, onRetry }: { failure?: Failure; onRetry?: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={styles.fill}>
      <ErrorScreenOverlay
        errorMessageBody={saysGone(failure?.code) ? failure?.message : undefined}
        ctaButtonProps={onRetry && { title: t('common:retry'), onPress: () => onRetry() }}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
