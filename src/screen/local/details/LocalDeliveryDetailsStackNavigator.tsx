import { useMemo } from 'react'
import { usePartnerAgreement } from '@/core/delivery/terms/usePartnerAgreement'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { screenTitle } from '@/core/navigation/screenTitle'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useCommonScreens } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { useAppDispatch } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { LocalHelpButton } from '../LocalStep'
import { fetchBuyerLocalDeliveryDetails, fetchSellerLocalDeliveryDetails } from '../localOperations'
import type { LocalDeliveryDetailsArgs } from '../routes'
import { useLoadForAddress } from '../useLoadForAddress'
import { LocalDeliveryDetailsContactScreen } from './LocalDeliveryDetailsContactScreen'
import { LocalDeliveryDetailsHelpersScreen } from './LocalDeliveryDetailsHelpersScreen'
import { LocalDeliveryDetailsLocationScreen } from './LocalDeliveryDetailsLocationScreen'
import { LocalDeliveryDetailsReviewScreen } from './LocalDeliveryDetailsReviewScreen'
import { LocalDeliveryDetailsSellerCancelOrderScreen } from './LocalDeliveryDetailsSellerCancelOrderScreen'
import { LocalDeliveryDetailsTimeFrameScreen } from './LocalDeliveryDetailsTimeFrameScreen'
import { LocalDeliveryContext, type LocalDeliveryData, type LocalDeliveryFlow } from './localDeliveryContext'

type Answer = api.GetLocalItemOrderResponse | api.GetLocalTransactionAvailablePickupTimesResponse

const { Navigator, Group, Screen } = createStackNavigator()

const LOAD_DELAYS_MS = { buyer: 0, seller: 2000 }

export function LocalDeliveryDetailsStackNavigator() {
  const args = useAppRouteParams('LocalDeliveryDetails')
  const flow = useFlow(args)
  const stepOptions = {
    title: screenTitle('LocalDeliveryDetails'),
    headerRight: () => <LocalHelpButton isSeller={args.mode === 'seller'} itemId={args.itemId} />,
  }

  return (
    <LocalDeliveryContext value={flow}>
      <Navigator initialRouteName={firstStepOf(args)}>
        <Group screenOptions={stepOptions}>
          <Screen name="LocalDeliveryDetailsBuyerContact" component={LocalDeliveryDetailsContactScreen} />
          <Screen name="LocalDeliveryDetailsSellerContact" component={LocalDeliveryDetailsContactScreen} />
          <Screen name="LocalDeliveryDetailsLocation" component={LocalDeliveryDetailsLocationScreen} />
          <Screen name="LocalDeliveryDetailsHelpers" component={LocalDeliveryDetailsHelpersScreen} />
          <Screen name="LocalDeliveryDetailsTimeFrame" component={LocalDeliveryDetailsTimeFrameScreen} />
          <Screen name="LocalDeliveryDetailsReview" component={LocalDeliveryDetailsReviewScreen} />
          <Screen
            name="LocalDeliveryDetailsSellerCancelOrder"
            component={LocalDeliveryDetailsSellerCancelOrderScreen}
          />
        </Group>
        {useCommonScreens(Screen)}
      </Navigator>
    </LocalDeliveryContext>
  )
}

function firstStepOf(args: LocalDeliveryDetailsArgs) {
  if (args.mode === 'seller') return 'LocalDeliveryDetailsSellerContact'
  return args.isEditing ? 'LocalDeliveryDetailsReview' : 'LocalDeliveryDetailsBuyerContact'
}

const toDeliveryData = (answer: Answer): LocalDeliveryData =>
  answer instanceof api.GetLocalItemOrderResponse
    ? { availableTimeWindows: answer.deliverableTimeWindows, availableHelpers: answer.availableHelpers }
    : { availableTimeWindows: answer.availableTimeWindows, availableHelpers: [] }

function useFlow(args: LocalDeliveryDetailsArgs): LocalDeliveryFlow {
  const dispatch = useAppDispatch()
  const { close: complete } = useModalStack()
  const load = useLoadForAddress<Answer>(
    () =>
      args.mode === 'buyer'
        ? dispatch(fetchBuyerLocalDeliveryDetails(args))
        : dispatch(fetchSellerLocalDeliveryDetails(args)),
    LOAD_DELAYS_MS[args.mode],
  )
  const agreement = usePartnerAgreement(load.data?.partner)

  return useMemo(() => {
    const { data, ...status } = load
    const isReady = !status.isLoading && !status.failure
    return { ...status, args, localDeliveryData: data && toDeliveryData(data), isReady, agreement, complete }
  }, [args, load, agreement, complete])
}
