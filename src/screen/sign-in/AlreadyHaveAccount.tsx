import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { Text, TextButton } from '@/design'

type Props = { testID?: string; onLoginPress: () => void }

export function AlreadyHaveAccount({ testID, onLoginPress }: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.row}>
      <Text typography="p2" style={styles.question}>{`${t('common:already-have-an-account')} `}</Text>
      <TextButton kind="text" omitPadding title={t('common:login')} testID={testID} onPress={() => onLoginPress()} />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
  question: { textAlign: 'center' },
})
