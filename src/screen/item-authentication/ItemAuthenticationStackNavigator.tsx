import { useMemo } from 'react'
import { CAMERA_SCREEN_NAVIGATION_OPTIONS } from '@/core/camera/cameraSettings'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { openRoute, resetToRootScreen } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { screenTitle } from '@/core/navigation/screenTitle'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useModalStack } from '@/core/navigation/useModalStack'
import { useAppDispatch } from '@/core/store/hooks'
import { authenticated } from '@/screen/listing/state/listingSlice'
import { SELLING_TAB_LISTINGS } from '@/screen/transactions/routes'
import { ItemAuthenticationCameraScreen } from './ItemAuthenticationCameraScreen'
import { ItemAuthenticationScreen } from './ItemAuthenticationScreen'
import { ItemAuthenticationContext, type ItemAuthenticationFlow } from './itemAuthenticationContext'

const { Navigator, Screen } = createStackNavigator()

export function ItemAuthenticationStackNavigator() {
  const flow = useFlow()
  const { firstScreenOptions } = useModalStack()

  return (
    <ItemAuthenticationContext value={flow}>
      <Navigator>
        <Screen
          name="ItemAuthenticationForm"
          component={ItemAuthenticationScreen}
          options={{ ...firstScreenOptions, title: screenTitle('ItemAuthentication') }}
        />
        <Screen
          name="ItemAuthenticationCamera"
          component={ItemAuthenticationCameraScreen}
          options={CAMERA_SCREEN_NAVIGATION_OPTIONS}
        />
      </Navigator>
    </ItemAuthenticationContext>
  )
}

function showSelling() {
  resetToRootScreen({ selectedTab: 'SellTab' })
  runAfterNavigation(() => openRoute('Selling', { screen: SELLING_TAB_LISTINGS }))
}

function useFlow(): ItemAuthenticationFlow {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const args = useAppRouteParams('ItemAuthentication')
  const { close } = useModalStack()

  return useMemo(() => {
    const { itemId, listingId } = args
    // An answer can come after the flow was closed, and then belongs to no screen.
    function end(hasResult: boolean, leave: () => void) {
      if (hasResult && listingId) dispatch(authenticated(listingId))
      if (navigation.isFocused()) leave()
    }
    return {
      args,
      complete: () => end(true, listingId ? close : showSelling),
      cancelled: () => end(false, listingId ? showSelling : close),
      pay: (withCertificate) =>
        end(true, () => navigation.replace('CheckoutStack', { type: 'lux', itemId, withCertificate })),
    }
  }, [args, close, dispatch, navigation])
}
