import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { usePastTimeFormat } from '@/core/format/dateTimeHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import {
  colors,
  Icon,
  LabelChip,
  maxFontSizeMultipliers,
  Pressable,
  spacings,
  Text,
  useIsAccessibilityFontScale,
} from '@/design'

type Props = {
  userId: string
  userName: string
  userPhotoUrl: string
  createTime: number
  isSelf?: boolean
  isSeller?: boolean
}

const oneLine = { numberOfLines: 1, maxFontSizeMultiplier: maxFontSizeMultipliers.standard }

export function CommentLabeledAvatar({ userId, userName, userPhotoUrl, createTime, isSelf, isSeller }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const pastTime = usePastTimeFormat()
  const hasLargeText = useIsAccessibilityFontScale()
  const ownName = useAppSelector((state) => (isSelf ? state.entity.users[userId]?.name : undefined))

  return (
    <View style={hasLargeText ? styles.lines : styles.line}>
      <Pressable
        accessibilityRole="button"
        hitSlop={10}
        style={styles.author}
        onPress={() => navigation.navigate('PublicProfile', { userId })}
      >
        <Avatar userName={userName} userPhotoUrl={userPhotoUrl} accessibilityLabel={t('accessibility:profile')} />
        <View style={[styles.names, hasLargeText && styles.wrapping]}>
          {isSeller && <LabelChip kind="dark" title={t('public-comments:seller')} style={styles.chip} />}
          {ownName ? (
            <LabelChip kind="emphasis" title={ownName} style={[styles.chip, styles.name]} />
          ) : (
            <Text typography="h6" style={styles.name} {...oneLine}>
              {userName}
            </Text>
          )}
        </View>
      </Pressable>
      {!hasLargeText && <Icon kind="dotSpacer_16" color={colors.mediumGray} />}
      <Text typography="p4" color="mediumGray" style={hasLargeText && styles.below} {...oneLine}>
        {pastTime.format(createTime)}
      </Text>
    </View>
  )
}

export const AVATAR_COLUMN = 36

const styles = StyleSheet.create({
  line: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  lines: { flexShrink: 1, alignItems: 'flex-start' },
  author: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  names: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  wrapping: { flexWrap: 'wrap' },
  below: { marginStart: AVATAR_COLUMN },
  chip: { alignSelf: 'center' },
  name: { flexShrink: 1 },
})
