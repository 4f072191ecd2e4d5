import { StyleSheet, View } from 'react-native'
import { Illustration, spacings, Text } from '@/design'

export function ExplanationRow({ drawing, text }: { drawing: number; text: string }) {
  return (
    <View style={styles.row}>
      <Illustration source={drawing} size={48} />
      <Text typography="p2" color="mediumGray" style={styles.text}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  text: { flex: 1 },
})
