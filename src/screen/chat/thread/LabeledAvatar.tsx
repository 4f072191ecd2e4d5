import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { Avatar } from '@/core/user/Avatar'
import { maxFontSizeMultipliers, PlatformPressable, spacings, Text } from '@/design'
import { useUserName } from '../state/chatHooks'

/** What the header's buttons take on either side. */
const BUTTON_ROOM = 64

/** The other party as a header's title; a press opens their profile. */
export function LabeledAvatar({ userId }: { userId: string }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { width } = useWindowDimensions()
  const name = useUserName(userId)
  return (
    <PlatformPressable
      style={[styles.row, { maxWidth: width - 2 * BUTTON_ROOM }]}
      onPress={() => navigation.navigate('PublicProfile', { userId })}
    >
      <Avatar userId={userId} accessibilityLabel={t('accessibility:profile')} alwaysShowVerifiedIcon />
      <Text
        typography="h5"
        numberOfLines={1}
        maxFontSizeMultiplier={maxFontSizeMultipliers.standard}
        style={styles.name}
      >
        {name}
      </Text>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, minHeight: 44, borderRadius: 4 },
  name: { flexShrink: 1 },
})
