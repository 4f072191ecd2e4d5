import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { colors, DIVIDER_REGULAR_HEIGHT, spacings, testIDs } from '@/design'
import { type FadeProps, HeaderIconButton } from './HeaderIconButton'
import { ItemDetailRightHeader } from './ItemDetailRightHeader'

export function ItemDetailHeader({ fadeInterpolation }: FadeProps) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { top } = useSafeAreaInsets()
  const fade = useAnimatedStyle(() => ({
    opacity: fadeInterpolation.get(),
    pointerEvents: fadeInterpolation.get() > 0.5 ? 'auto' : 'none',
  }))

  return (
    <View style={[styles.bar, { paddingTop: top, height: top + HEADER_HEIGHT }]}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.ground, fade]} />
      <HeaderIconButton
        fadeInterpolation={fadeInterpolation}
        iconKind="left_24"
        accessibilityLabel={t('accessibility:back')}
        testID={testIDs.navigation.backButton.ID}
        onPress={() => navigation.goBack()}
      />
      <ItemDetailRightHeader fadeInterpolation={fadeInterpolation} />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacings.xSmall,
    pointerEvents: 'box-none',
  },
  ground: {
    backgroundColor: colors.white,
    borderBottomWidth: DIVIDER_REGULAR_HEIGHT,
    borderColor: colors.ultraLightGray,
  },
})
