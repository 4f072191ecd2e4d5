import { useLayoutEffect, useMemo, useState } from 'react'
import { type ListingArgs, ListingContext, type ListingFlow } from '@/core/listing/listingContext'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { isModalOpen, openRoute, resetToRootScreen } from '@/core/navigation/openRoute'
import type { RouteName } from '@/core/navigation/routes'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { toScreens, useCommonScreens } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { cameraScreens } from '@/screen/camera/screens'
import { SELLING_TAB_LISTINGS } from '@/screen/transactions/routes'
import { ListingLocalConfigScreen } from './delivery/ListingLocalConfigScreen'
import { ListingBrandSelectScreen } from './details/ListingBrandSelectScreen'
import { ListingCategorySearchScreen } from './details/ListingCategorySearchScreen'
import { ListingCategorySelectScreen } from './details/ListingCategorySelectScreen'
import { ListingDetailsSelectScreen } from './details/ListingDetailsSelectScreen'
import {
  ListingColorSelectScreen,
  ListingConditionSelectScreen,
  ListingSizeSelectScreen,
} from './details/selectScreens'
import { ListingDraftListScreen } from './drafts/ListingDraftListScreen'
import { ListingScreen } from './form/ListingScreen'
import { getDefaultListingScreen, useIsLiteListingEnabled } from './hooks/useHandleListingNavigation'
import { ListingBindings } from './ListingBindings'
import { LiteListingDeliveryOptionsScreen } from './lite/LiteListingDeliveryOptionsScreen'
import { LiteListingOptionalDetailsScreen } from './lite/LiteListingOptionalDetailsScreen'
import { LiteListingScreen } from './lite/LiteListingScreen'
import { ListingNLOTutorialScreen } from './onboarding/ListingNLOTutorialScreen'
import { ListingSelectionScreen } from './onboarding/ListingSelectionScreen'
import { LocalListingOnboardingIntroductionScreen } from './onboarding/localOnboarding'
import { ListingOverlayComponents } from './overlays/ListingOverlayComponents'
import { ListingAddMorePhotosScreen } from './photos/ListingAddMorePhotosScreen'
import { ListingPriceEditScreen } from './price/ListingPriceEditScreen'
import { ListingSmartOffersSettingsScreen } from './smart/ListingSmartOffersSettingsScreen'
import { ListingSmartPricingHelpPageScreen } from './smart/ListingSmartPricingHelpPageScreen'
import { ListingSmartPricingSettingsScreen } from './smart/ListingSmartPricingSettingsScreen'
import { ListingSmartPricingTurnOffScreen } from './smart/ListingSmartPricingTurnOffScreen'
import { selectForm } from './state/listingSelectors'
import { remove, start } from './state/listingSlice'
import type { ListingSliceState } from './state/listingState'
import { ListingPaymentMethodRequiredScreen } from './submit/ListingPaymentMethodRequiredScreen'
import { ListingNameEditScreen } from './text/ListingNameEditScreen'

const { Navigator, Screen } = createStackNavigator()

export function ListingStackNavigator() {
  const flow = useListingFlow()
  const hasForm = useFormState(flow)
  const initialRouteName = useInitialRouteName(flow)
  const { firstScreenOptions } = useModalStack()
  const commonScreens = useCommonScreens(Screen)
  if (!hasForm) return null

  return (
    <ListingContext value={flow}>
      <Navigator initialRouteName={initialRouteName}>
        <Screen name="Listing" getComponent={() => ListingScreen} />
        <Screen name="LiteListing" getComponent={() => LiteListingScreen} />
        <Screen name="LiteListingOptionalDetails" getComponent={() => LiteListingOptionalDetailsScreen} />
        <Screen name="LiteListingDeliveryOptions" getComponent={() => LiteListingDeliveryOptionsScreen} />
        <Screen name="ListingNLOTutorial" getComponent={() => ListingNLOTutorialScreen} />
        <Screen name="ListingSelection" getComponent={() => ListingSelectionScreen} />
        <Screen
          name="LocalListingOnboardingIntroduction"
          getComponent={() => LocalListingOnboardingIntroductionScreen}
        />
        <Screen name="ListingLocalConfig" getComponent={() => ListingLocalConfigScreen} />
        <Screen name="ListingNameEdit" getComponent={() => ListingNameEditScreen} />
        <Screen name="ListingCategorySelect" getComponent={() => ListingCategorySelectScreen} />
        <Screen name="ListingCategorySearch" getComponent={() => ListingCategorySearchScreen} />
        <Screen name="ListingBrandSelect" getComponent={() => ListingBrandSelectScreen} />
        <Screen name="ListingConditionSelect" getComponent={() => ListingConditionSelectScreen} />
        <Screen name="ListingSizeSelect" getComponent={() => ListingSizeSelectScreen} />
        <Screen name="ListingColorSelect" getComponent={() => ListingColorSelectScreen} />
        <Screen name="ListingDetailsSelect" getComponent={() => ListingDetailsSelectScreen} />
        <Screen name="ListingAddMorePhotos" getComponent={() => ListingAddMorePhotosScreen} />
        <Screen name="ListingPriceEdit" getComponent={() => ListingPriceEditScreen} />
        <Screen name="ListingSmartPricingSettings" getComponent={() => ListingSmartPricingSettingsScreen} />
        <Screen name="ListingSmartPricingTurnOff" getComponent={() => ListingSmartPricingTurnOffScreen} />
        <Screen name="ListingSmartPricingHelpPageScreen" getComponent={() => ListingSmartPricingHelpPageScreen} />
        <Screen name="ListingSmartOffersSettings" getComponent={() => ListingSmartOffersSettingsScreen} />
        <Screen name="ListingPaymentMethodRequired" getComponent={() => ListingPaymentMethodRequiredScreen} />
        <Screen
          name="ListingDraftList"
          getComponent={() => ListingDraftListScreen}
          initialParams={{ navigationSource: 'sell' }}
          options={({ route }) => (route.params.navigationSource === 'sell' ? firstScreenOptions : {})}
        />
        {toScreens(Screen, cameraScreens)}
        {commonScreens}
      </Navigator>
      <ListingOverlayComponents />
      <ListingBindings />
    </ListingContext>
  )
}

function manageListings() {
  resetToRootScreen({ selectedTab: 'SellTab' })
  runAfterNavigation(() => openRoute('Selling', { screen: SELLING_TAB_LISTINGS }))
}

function inviteFriend() {
  resetToRootScreen()
  runAfterNavigation(() => openRoute('Referrals'))
}

function useListingFlow(): ListingFlow {
  const navigation = useAppNavigation()
  const { key: id, params: args } = useAppRoute('ListingStack')
  const { close } = useModalStack()
  const [isLiteListing] = useState(useIsLiteListingEnabled())

  return useMemo(() => {
    const sellAnotherItem = () => navigation.replace('ListingStack', { mode: 'new' })
    return { id, args, isLiteListing, complete: close, sellAnotherItem, manageListings, inviteFriend }
  }, [navigation, id, args, isLiteListing, close])
}

/** The form lasts as long as its route, also when the system makes the app's window anew. */
function useFormState({ id, args, isLiteListing }: ListingFlow) {
  const dispatch = useAppDispatch()
  useLayoutEffect(() => void dispatch(start({ id, args, isLiteListing })), [dispatch, id, args, isLiteListing])
  useLayoutEffect(
    () => () => {
      if (!isModalOpen(id)) dispatch(remove(id))
    },
    [dispatch, id],
  )
  return useAppSelector((state) => !!selectForm(state, { id }))
}

function onboardingRouteOf(args: ListingArgs, { newListerOnboardingEligibility, settings }: ListingSliceState) {
  const source = args.mode === 'new' ? args.source : undefined
  if (source?.kind === 'draft-list') return 'ListingDraftList'
  if (source?.kind !== 'nlo') return undefined
  if (source.mode === 'selection') return 'ListingSelection'
  const isDue =
    newListerOnboardingEligibility === api.UserOnboardingProfile.Eligibility.Eligibility_ELIGIBLE &&
    !settings.newListerOnboardingTutorialCompleted
  return source.mode === 'tutorial' || isDue ? 'ListingNLOTutorial' : undefined
}

function useInitialRouteName({ args, isLiteListing }: ListingFlow): RouteName {
  const store = useAppStore()
  const [name] = useState<RouteName | undefined>(() => onboardingRouteOf(args, store.getState().listing))
  return name ?? getDefaultListingScreen(isLiteListing)
}
