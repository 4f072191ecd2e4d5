import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { Illustration, spacings, Text } from '@/design'
import speechBubbles from '@/design/art/comments-empty.svg'

const LOOKS = {
  seller: { headline: { typography: 'h4' }, body: { typography: 'p2' } },
  buyer: { headline: { typography: 'p1', color: 'mediumGray' }, body: { typography: 'p4' } },
} as const

export function EmptyComments({ isSeller }: { isSeller: boolean }) {
  const { t } = useTranslation()
  const viewer = isSeller ? 'seller' : 'buyer'
  return (
    <View style={styles.empty}>
      {isSeller && <Illustration source={speechBubbles} size={67} style={styles.drawing} />}
      <Text {...LOOKS[viewer].headline} style={styles.text}>
        {t(`public-comments:empty-state.headline-${viewer}`)}
      </Text>
      <Text {...LOOKS[viewer].body} color="mediumGray" style={styles.text}>
        {t(`public-comments:empty-state.body-${viewer}`)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', gap: spacings.micro, paddingVertical: spacings.xSmall },
  drawing: { marginBottom: spacings.tiny },
  text: { maxWidth: 280, textAlign: 'center' },
})
