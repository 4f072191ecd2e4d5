/*
 * Runs a two-screen stack inside one sheet, with the sheet's header and footer kept outside the
 * stack. As the header can't be set by the inner screens, StackSheet reads the inner stack's
 * position from the outer navigation state and picks title and back button from it. Filters leads
 * to the brands screen, and the header's back button leads to Filters again.
 */
import { useNavigationState, useRoute } from '@react-navigation/native'
import { useState } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScreenBackButton } from '@/core/ui/sheet/BottomSheetScreenBackButton'
import {
  colors,
  Icon,
  ListDivider,
  ListItem,
  PlatformPressable,
  SwitchListItem,
  spacings,
  Text,
  TextButton,
} from '@/design'
import { MultiBrandSample } from '../pages/BrandsPage'

const Stack = createStackNavigator()

export function StackSheet({ onDismiss }: { onDismiss: () => void }) {
  // Taken outside the inner navigator, so 'Show results' acts on the sheet's own route and not on
  // the screen within it.
  const navigation = useAppNavigation()
  // The key tells this sheet from others of the same name when sheets are stacked.
  const { key } = useRoute()
  // The route object stays the same while its nested stack moves; only the navigator's state tells.
  const showsBrands = useNavigationState(({ routes }) => routes.find((route) => route.key === key)?.state?.index === 1)
  return (
    <BottomSheetScreen
      title={showsBrands ? 'Brand' : 'Filters'}
      leftButton={showsBrands && <BottomSheetScreenBackButton onPress={() => openRoute('GallerySheetFilters')} />}
      headerStyle={{ marginBottom: spacings.xSmall }}
      footer={<TextButton kind="filledPrimary" title="Show results" onPress={() => navigation.goBack()} />}
      expanded
      enableContentPanningGesture={false}
      onDismiss={onDismiss}
    >
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="GallerySheetFilters" component={Filters} />
        <Stack.Screen name="GallerySheetBrands" component={MultiBrandSample} />
      </Stack.Navigator>
    </BottomSheetScreen>
  )
}

function Filters() {
  const navigation = useAppNavigation()
  // Kept in this screen only; neither the sheet nor its footer button reads it.
  const [isFree, setIsFree] = useState(false)
  return (
    <>
      <PlatformPressable onPress={() => navigation.navigate('GallerySheetBrands')}>
        <ListItem
          bodyContent={<Text typography="p2">Brand</Text>}
          endContent={<Icon kind="right_16" color={colors.mediumGray} />}
        />
      </PlatformPressable>
      <ListDivider />
      <SwitchListItem text="Free shipping" value={isFree} onValueChange={setIsFree} />
    </>
  )
}
