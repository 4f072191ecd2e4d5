import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ErrorText, spacings, TextButton, useHorizontalPadding } from '@/design'

/** For one block of a page that could not be loaded. */
export function LoadProblem({ message, onRetry }: { message: string; onRetry?: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={[styles.row, useHorizontalPadding()]}>
      <ErrorText style={styles.message}>{message}</ErrorText>
      {onRetry && (
        <TextButton kind="text" size="small" omitPadding title={t('common:retry')} onPress={() => onRetry()} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall, paddingBottom: spacings.xSmall },
  message: { flex: 1 },
})
