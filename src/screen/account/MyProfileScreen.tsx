/*
 * Shows the current user's avatar and name above rows that lead to profile editing and to the
 * settings, or a login prompt when the store holds no user. The selector alone decides between the
 * two views, so a change of user in the store swaps them on the next render, without navigation.
 */
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUser } from '@/core/store/currentUserSelectors'
import { useAppSelector } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import { Divider, Illustration, ListDivider, ListItem, Text, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import defaultProfile from '@/design/art/default-profile.svg'
import { SettingsRow } from './SettingsRow'

export function MyProfileScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const user = useAppSelector(selectCurrentUser)

  // Narrows `user` for the code below, which reads its id and name unchecked. The hooks stand
  // above this return because React needs them to run in the same order on each render.
  if (!user) {
    return (
      <View style={styles.signedOut}>
        <ZeroState
          top={<Illustration source={defaultProfile} size={ZERO_STATE_TOP_SIZE} />}
          headline={t('my-profile:signed-out.headline')}
          body={t('my-profile:signed-out.body')}
          ctaButtonProps={{ title: t('common:login'), onPress: () => navigation.navigate('SignIn') }}
        />
      </View>
    )
  }

  return (
    <ScrollView>
      <ListItem
        startContent={<Avatar userId={user.id} size="medium" />}
        bodyContent={
          <Text typography="h2" accessibilityRole="header">
            {user.name}
          </Text>
        }
      />
      <Divider width="thick" />
      <SettingsRow title={t('screens:EditProfile')} onPress={() => navigation.navigate('EditProfile')} />
      <ListDivider />
      <SettingsRow title={t('screens:Settings')} onPress={() => navigation.navigate('Settings')} />
    </ScrollView>
  )
}

/**
 * Without flex: 1 the container would shrink to its content and leave justifyContent no room to
 * centre in.
 */
const styles = StyleSheet.create({
  signedOut: { flex: 1, justifyContent: 'center' },
})
