import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { LoadingState, spacings, Text, TextButton } from '@/design'

type Props = { hasFailed: boolean; onRetry?: () => void }

/** Ends a list that has more to come: a spinner, or a way to ask again. */
export function NextPageFooter({ hasFailed, onRetry }: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.footer}>
      {hasFailed ? (
        <>
          <Text typography="p3" color="mediumGray" style={styles.message}>
            {t('common:next-page-failed')}
          </Text>
          <TextButton kind="text" size="small" title={t('common:retry')} onPress={() => onRetry?.()} />
        </>
      ) : (
        <LoadingState size="small" />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  footer: { minHeight: 88, alignItems: 'center', justifyContent: 'center', padding: spacings.xSmall },
  message: { textAlign: 'center' },
})
