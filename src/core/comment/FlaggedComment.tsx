import { StyleSheet, View } from 'react-native'
import { colors, Illustration, spacings, Text, withOpacity } from '@/design'
import background from '@/design/art/flagged-comment.svg'
import shield from '@/design/art/spot-shield.svg'

export function FlaggedComment({ body }: { body: string }) {
  return (
    <View style={styles.box}>
      <Illustration source={background} contentFit="cover" style={styles.background} />
      <View style={styles.card}>
        <Illustration source={shield} size={24} />
        <Text typography="p2" color="mediumGray" style={styles.text}>
          {body}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {
    maxWidth: 350,
    minHeight: 70,
    alignItems: 'center',
    justifyContent: 'center',
    padding: spacings.tiny,
    borderRadius: 4,
    overflow: 'hidden',
  },
  background: { position: 'absolute', inset: 0 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xxSmall,
    borderRadius: 4,
    backgroundColor: colors.white,
    boxShadow: `0 1px 4px ${withOpacity(colors.black, 0.12)}`,
  },
  text: { flexShrink: 1 },
})
