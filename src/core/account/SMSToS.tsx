import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { HelpCenterUrlPaths, Paths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { Link, spacings } from '@/design'

export function SMSToS({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()

  return (
    <View style={[styles.links, style]}>
      <Link typography="p2" style={styles.link} onPress={() => openPath(HelpCenterUrlPaths.TOPICS.SMS_TOS)}>
        {t('phone-verification:vendaro-sms-terms-of-service')}
      </Link>
      <Link typography="p2" style={styles.link} onPress={() => openURL(makeWebURL(Paths.PRIVACY_POLICY))}>
        {t('phone-verification:vendaro-privacy-policy')}
      </Link>
    </View>
  )
}

const styles = StyleSheet.create({
  links: { alignItems: 'flex-start', marginVertical: -spacings.xxSmall },
  link: { paddingVertical: spacings.xxSmall },
})
