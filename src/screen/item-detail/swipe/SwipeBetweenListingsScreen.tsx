import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import { scheduleOnRN } from 'react-native-worklets'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { updateSwipeBetweenListingsViewed } from '@/core/preferences/viewedPreferences'
import { useAppDispatch } from '@/core/store/hooks'
import { useSidewaysPan } from '@/core/ui/photos/useSidewaysPan'
import { colors, IconButton, Illustration, spacings, Text, TextButton, TopAppBar, testIDs, withOpacity } from '@/design'
import swipeListings from '@/design/art/swipe-listings.svg'

const SLOP = 20

export function SwipeBetweenListingsScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  function complete() {
    // A second press while it fades would close what lies below.
    if (!navigation.isFocused()) return
    dispatch(updateSwipeBetweenListingsViewed(true))
    navigation.pop()
  }

  const swipe = useSidewaysPan({
    enabled: true,
    slop: SLOP,
    onEnd: ({ canceled, isSideways }) => {
      'worklet'
      if (!canceled && isSideways) scheduleOnRN(complete)
    },
  })

  return (
    <GestureDetector gesture={swipe}>
      <View collapsable={false} style={styles.background}>
        <TopAppBar
          hidesDivider
          end={
            <IconButton
              type={{ name: 'iconOnly' }}
              iconKind="close_24"
              iconColor={colors.white}
              accessibilityLabel={t('accessibility:close')}
              onPress={complete}
            />
          }
        />
        <View style={styles.content}>
          <Illustration source={swipeListings} style={styles.drawing} />
          <Text typography="h4" color="white" accessibilityRole="header" style={styles.title}>
            {t('item-detail:swipe-between-listings.title')}
          </Text>
          <TextButton
            kind="outlinedWhite"
            horizontalPadding="large"
            title={t('item-detail:swipe-between-listings.got-it')}
            testID={testIDs.swipeBetweenListingsScreen.gotItButton.ID}
            onPress={complete}
          />
        </View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  background: { flex: 1, backgroundColor: withOpacity(colors.black, 0.75) },
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacings.standard,
    padding: spacings.medium,
  },
  drawing: { width: 240, height: 180 },
  title: { textAlign: 'center' },
})
