/*
 * Wraps the listing form and opens the introduction to local delivery when the moment is right.
 * Focus events from the children and values from the store combine into one flag, and when it
 * turns true the introduction is scheduled after any running navigation. Opening it records the
 * showing and passes along two callbacks, through which the user's answer comes back as a delivery
 * method for this form.
 */
import { useIsFocused } from '@react-navigation/native'
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { Platform, StyleSheet, TextInput, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_ONBOARDING_SHOW_COUNT } from '@/core/listing/listingLimits'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { fetchShippingState } from '../operations/deliveryOperations'
import { incrementLocalListingOnboardingShownCount } from '../operations/listingPreferences'
import { makeShouldShowLocalOnboarding } from '../state/listingSelectors'
import { markLocalTutorialShown } from '../state/listingSlice'

const Method = api.ListingDeliveryMethodType

// The browser has only the older name, of which phones warn.
function isFieldFocused() {
  const { State } = TextInput
  return (Platform.OS === 'web' ? State.currentlyFocusedField() : State.currentlyFocusedInput()) !== null
}

/** Introduces local delivery once, when the backend finds that it suits the item, and never under typing fingers. */
export function LocalDeliveryOffer({ children }: { children: ReactNode }) {
  const [isTyping, setIsTyping] = useState(false)
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id } = useListingContext()
  const { login } = useLogin()
  const isAdvised = useListingSelector(makeShouldShowLocalOnboarding)
  const isNew = useAppSelector(
    (state) => state.listing.settings.localListingOnboardingShownCount < MAX_ONBOARDING_SHOW_COUNT,
  )
  // A sign-in at List brings the first address, while the item is on its way already.
  const isOpen = useListingForm(
    (form) => form.currentStep === 'in-progress' && !form.isProcessingList && !form.isSavingListing,
  )
  // useIsFocused has to stay first: behind another condition, `&&` would skip the hook in some
  // renders, which React doesn't allow.
  const isDue = useIsFocused() && isAdvised && isNew && isOpen && !isTyping

  // Undefined until the form has a delivery state, which counts as not local, so `select` does
  // dispatch then.
  const isLocal = useListingForm((form) => form.deliveryFieldState?.localDelivery?.isLocalEnabled)
  // Who has chosen local delivery already keeps the way that was chosen.
  const select = (selectedDeliveryMethod: api.ListingDeliveryMethodType) =>
    !isLocal &&
    dispatch(
      fetchShippingState({
        id,
        operation: api.ListingUserOperationType.LISTING_USER_OPERATION_SELECT_DELIVERY_METHOD,
        selectedDeliveryMethod,
      }),
    )

  // Both records are written before navigating, so a showing counts whatever the user answers. The
  // count is compared with the limit across forms, while the mark belongs to this form's id.
  const introduce = useEffectEvent(() => {
    dispatch(incrementLocalListingOnboardingShownCount())
    dispatch(markLocalTutorialShown({ id }))
    navigation.navigate('LocalListingOnboardingIntroduction', {
      async onGetStartedClicked() {
        // Waits for the delivery method to be processed before the configuration opens. If local
        // delivery is already on, `select` yields false and this continues without a request.
        await select(Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD_AND_LOCAL)
        // The user may have left during the wait, so login and the configuration follow only if
        // this screen is still in front.
        if (navigation.isFocused()) login(() => navigation.navigate('ListingLocalConfig'))
      },
      onNotNowClicked: () => select(Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD),
    })
  })

  // The cleanup cancels a scheduled introduction as soon as the flag drops, for example when the
  // user taps into a field while a transition is still running. Other renders leave the schedule
  // alone, since the flag is the only dependency.
  useEffect(() => (isDue ? runAfterNavigation(() => introduce()).cancel : undefined), [isDue])

  return (
    <View
      style={styles.fill}
      // Buttons take the focus too.
      onFocus={() => setIsTyping(isFieldFocused())}
      onBlur={() => setIsTyping(false)}
    >
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
