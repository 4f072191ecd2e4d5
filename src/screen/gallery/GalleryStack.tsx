/*
 * Builds the gallery's own navigator: the page list first, then single pages. The font scale
 * switch stands in the header of both, through the group's `screenOptions`. The common screens are
 * added outside that group, so they don't get the switch from it.
 */
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useCommonScreens } from '@/core/navigation/useCommonScreens'
import { CloseButton } from '@/design'
import { FontScaleSwitch } from './FontScaleSwitch'
import { GalleryPageScreen } from './GalleryPageScreen'
import { GalleryScreen } from './GalleryScreen'
import { findPage } from './pages'

/**
 * Created once at module level; a navigator made during render would be a new component each time
 * and lose its state.
 */
const Stack = createStackNavigator()

export function GalleryStack() {
  const commonScreens = useCommonScreens(Stack.Screen)
  return (
    <Stack.Navigator initialRouteName="Gallery">
      <Stack.Group screenOptions={{ headerRight: () => <FontScaleSwitch /> }}>
        <Stack.Screen
          name="Gallery"
          component={GalleryScreen}
          options={({ navigation }) => ({
            title: 'Gallery',
            // The list is the first screen of this stack, so going back from it is passed on to
            // the parent navigator.
            headerLeft: () => <CloseButton onPress={() => navigation.goBack()} />,
          })}
        />
        <Stack.Screen
          name="GalleryPage"
          component={GalleryPageScreen}
          options={({ route }) => ({ title: findPage(route.params.slug)?.title })}
        />
      </Stack.Group>
      {commonScreens}
    </Stack.Navigator>
  )
}
