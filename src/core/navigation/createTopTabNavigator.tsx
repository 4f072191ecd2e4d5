import {
  createMaterialTopTabNavigator,
  type MaterialTopTabNavigationOptions,
} from '@react-navigation/material-top-tabs'
import type { ComponentProps } from 'react'
import { Keyboard, Platform, StyleSheet, useWindowDimensions } from 'react-native'
import { colors, spacings, usePixelRatioFontScale } from '@/design'
import type { RouteParams } from './routes'
import { ScreenBoundary } from './ScreenBoundary'
import { screenTitle } from './screenTitle'
import { TabBarLabel } from './TabBarLabel'

const Plain = createMaterialTopTabNavigator<RouteParams, undefined>()

type Props = Omit<ComponentProps<typeof Plain.Navigator>, 'id' | 'screenLayout'>

// Beyond it, labels that share the width evenly run into each other.
const MAX_FONT_SCALE_OF_FIXED_TABS = 1.2

export function createTopTabNavigator({ scrollEnabled = false } = {}) {
  function Navigator({ screenOptions, ...props }: Props) {
    const { width } = useWindowDimensions()
    const hasWideLabels = usePixelRatioFontScale() > MAX_FONT_SCALE_OF_FIXED_TABS
    return (
      <Plain.Navigator
        id={undefined}
        backBehavior="none"
        initialLayout={{ width }}
        // Not "auto": tabs that only arrive, turn by themselves or get a new width would take the focus from whatever
        // field has it, on any page.
        keyboardDismissMode="on-drag"
        screenListeners={{ tabPress: () => Keyboard.dismiss() }}
        style={styles.pager}
        {...props}
        screenOptions={(screen) => ({
          ...defaults,
          ...((scrollEnabled || hasWideLabels) && scrolling),
          title: screenTitle(screen.route.name),
          tabBarAccessibilityLabel: screenTitle(screen.route.name),
          tabBarLabel: ({ focused, children }) => (
            <TabBarLabel focused={focused} title={children} scrollEnabled={scrollEnabled} />
          ),
          ...(typeof screenOptions === 'function' ? screenOptions(screen) : screenOptions),
        })}
        screenLayout={({ children }) => <ScreenBoundary>{children}</ScreenBoundary>}
      />
    )
  }

  return { Navigator, Screen: Plain.Screen }
}

const LABEL_PADDING = spacings.xxSmall

const styles = StyleSheet.create({
  // A browser scrolls a box with hidden overflow to show what gets the focus, and the pages then stand askew.
  pager: Platform.OS === 'web' ? { overflow: 'visible' } : {},
  bar: { elevation: 0, boxShadow: 'none', shadowOpacity: 0, borderBottomWidth: 1, borderColor: colors.ultraLightGray },
  tab: { minHeight: 44, paddingVertical: 0, paddingHorizontal: LABEL_PADDING },
  indicator: { height: 2, backgroundColor: colors.darkGray },
})

const defaults: MaterialTopTabNavigationOptions = {
  tabBarStyle: styles.bar,
  tabBarItemStyle: styles.tab,
  tabBarIndicatorStyle: styles.indicator,
  tabBarPressOpacity: Platform.OS === 'ios' ? 0.3 : 1,
}

const scrolling: MaterialTopTabNavigationOptions = {
  tabBarScrollEnabled: true,
  tabBarItemStyle: [styles.tab, { width: 'auto' }],
  tabBarContentContainerStyle: { paddingHorizontal: spacings.xSmall - LABEL_PADDING },
  tabBarIndicatorStyle: [styles.indicator, { marginHorizontal: LABEL_PADDING }],
}
