import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { usePastTimeFormat } from '@/core/format/dateTimeHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import { colors, Icon, LabelChip, maxFontSizeMultipliers, Pressable, spacings, Text } from '@/design'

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
  const ownName = useAppSelector((state) => (isSelf ? state.entity.users[userId]?.name : undefined))

  return (
    <View style={styles.line}>
      <Pressable
        accessibilityRole="button"
        hitSlop={10}
        style={styles.author}
        onPress={() => navigation.navigate('PublicProfile', { userId })}
      >
        <Avatar userName={userName} userPhotoUrl={userPhotoUrl} accessibilityLabel={t('accessibility:profile')} />
        {isSeller && <LabelChip kind="dark" title={t('public-comments:seller')} style={styles.chip} />}
        {ownName ? (
          <LabelChip kind="emphasis" title={ownName} style={[styles.chip, styles.name]} />
        ) : (
          <Text typography="h6" style={styles.name} {...oneLine}>
            {userName}
          </Text>
        )}
      </Pressable>
      <Icon kind="dotSpacer_16" color={colors.mediumGray} />
      <Text typography="p4" color="mediumGray" {...oneLine}>
        {pastTime.format(createTime)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  author: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  chip: { alignSelf: 'center' },
  name: { flexShrink: 1 },
})
