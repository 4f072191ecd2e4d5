import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Divider, Illustration, PlatformPressable, spacings, Text } from '@/design'
import protectionArt from '@/design/art/protection.svg'
import { api } from '@/schema/api'

const { Pattern } = api.HomeClientContent

export function HomeClientContent({ content: { pattern } }: { content: api.HomeClientContent }) {
  if (pattern === Pattern.BUYER_GUARANTEE)
    return <HomeUserProtection side="buyer" article={HelpCenterUrlPaths.ARTICLE.BUYER_GUARANTEE} />
  if (pattern !== Pattern.SELLER_GUARANTEE) return null
  return <HomeUserProtection side="seller" article={HelpCenterUrlPaths.ARTICLE.SELLER_PAYMENT_GUARANTEE} />
}

function HomeUserProtection({ side, article }: { side: 'buyer' | 'seller'; article: string }) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return (
    <PlatformPressable accessibilityRole="link" style={styles.notice} onPress={() => openPath(article)}>
      <Divider />
      <View style={styles.body}>
        <Illustration source={protectionArt} size={80} />
        <Text typography="h5">{t(`home:${side}-protection-title`)}</Text>
        <Text typography="p3" color="mediumGray" style={styles.description}>
          {t(`home:${side}-protection-description`)}
        </Text>
      </View>
      <Divider />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  notice: { marginTop: spacings.standard },
  body: { alignItems: 'center', gap: spacings.micro, padding: spacings.standard },
  description: { textAlign: 'center' },
})
