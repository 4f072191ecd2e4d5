import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet } from 'react-native'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import type { Routes } from '@/core/navigation/routes'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useModalStack } from '@/core/navigation/useModalStack'
import { Illustration, SuccessView, spacings, ZERO_STATE_TOP_SIZE } from '@/design'
import successArt from '@/design/art/success.svg'

const { Navigator, Screen } = createStackNavigator()

export function LocalEligibleItemsStackNavigator() {
  const args = useAppRouteParams('LocalEligibleItems')
  const { close, firstScreenOptions } = useModalStack()
  return (
    <Navigator screenOptions={firstScreenOptions}>
      <Screen name="LocalEligibleItemsSuccess">
        {() => <LocalEligibleItemsSuccessScreen {...args} onClose={close} />}
      </Screen>
    </Navigator>
  )
}

function LocalEligibleItemsSuccessScreen({ onClose, ...args }: Routes['LocalEligibleItems'] & { onClose: () => void }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()

  const leavingWith = (callback: () => void) => () => {
    if (!navigation.isFocused()) return
    onClose()
    callback()
  }

  return (
    <ScrollView contentContainerStyle={styles.page}>
      <SuccessView
        top={<Illustration source={successArt} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('local-assistant:success')}
        body={t('local-assistant:listings-updated')}
        primaryButtonProps={{
          title: t('local-assistant:list-something-else'),
          onPress: leavingWith(args.onListSomethingElseClicked),
        }}
        secondaryButtonProps={{
          title: t('local-assistant:shop-vendaro-local'),
          onPress: leavingWith(args.onShopVendaroLocalClicked),
        }}
      />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', paddingBottom: spacings.xLarge },
})
