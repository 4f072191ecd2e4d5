/*
 * Picks a guarantee notice from a pattern sent by the server and draws it from texts and art held
 * in the app. The buyer and seller versions differ in their translation keys and the help article
 * they open, and share one layout in which the whole notice is the link.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Divider, Illustration, PlatformPressable, spacings, Text } from '@/design'
import protectionArt from '@/design/art/protection.svg'
import { api } from '@/schema/api'

const { ARTICLE } = HelpCenterUrlPaths
const { Pattern } = api.HomeClientContent

/**
 * A pattern other than these two draws nothing, so a new value from the server leaves no empty
 * space.
 */
export function HomeClientContent({ content: { pattern } }: { content: api.HomeClientContent }) {
  if (pattern === Pattern.BUYER_GUARANTEE) return <HomeBuyerProtection />
  return pattern === Pattern.SELLER_GUARANTEE ? <HomeSellerProtection /> : null
}

const HomeBuyerProtection = () => <HomeUserProtection side="buyer" article={ARTICLE.BUYER_GUARANTEE} />
const HomeSellerProtection = () => <HomeUserProtection side="seller" article={ARTICLE.SELLER_PAYMENT_GUARANTEE} />

/**
 * The side becomes part of the translation keys, so "buyer" reads home:buyer-protection-title and
 * home:buyer-protection-description. A search for a full key will not lead here, and renaming a
 * side means renaming its texts.
 */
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
