/*
 * The main page of the lite form, with photos, title, price, delivery and the way to the optional
 * details. Its parts read the form from the store by the listing id in the context and dispatch
 * their changes, so they need no props from one another. The exception is scrolling, which the
 * page holds as state for the photos to switch. A delayed tooltip points to the optional details
 * until the store records that it was seen.
 */
import { useIsFocused } from '@react-navigation/native'
import { type ComponentRef, useCallback, useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_NAME_CHARS } from '@/core/listing/listingLimits'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { growsWithText, PopoverPlacement, spacings, TextButton, TextField, Tooltip } from '@/design'
import { DetailRow } from '../details/DetailRow'
import { ListingFrame } from '../form/ListingFrame'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useAuthenticationInProcess, useListingForm } from '../hooks/useListingForm'
import { sell_optional_details_tap, sell_title_tap } from '../listingEvents'
import { ListingSelectionCarousel } from '../onboarding/ListingSelectionCarousel'
import { setLiteListingOptionalDetailsTooltipHasBeenViewed } from '../operations/listingPreferences'
import { LiteListingPhotos } from '../photos/LiteListingPhotos'
import { updateName } from '../state/listingSlice'
import { ListingFooter } from '../submit/ListingFooter'
import { LiteListingPrice, LiteListingYouEarn } from './litePrice'
import { liteStyles } from './liteStyles'

/**
 * Gives the seller a moment with the page before the tooltip comes up.
 */
const TOOLTIP_DELAY_MS = 2000

export function LiteListingScreen() {
  // Handed to the photos so that they can hold the page still, as during a drag that would
  // otherwise scroll it.
  const [isScrollEnabled, setIsScrollEnabled] = useState(true)
  return (
    <ListingFrame>
      <ScrollView nestedScrollEnabled scrollEnabled={isScrollEnabled} keyboardShouldPersistTaps="handled">
        <LiteListingPhotos setScrollEnabledState={setIsScrollEnabled} />
        <LiteListingTitle />
        <LiteListingPrice />
        <LiteListingDelivery />
        <LiteListingOptionalDetailsCTA />
        <LiteListingYouEarn />
        <ListingSelectionCarousel style={styles.carousel} />
        <ListingFooter />
      </ScrollView>
    </ListingFrame>
  )
}

/**
 * The store is the source of the text: each change is dispatched and comes back as the value. The
 * field is multiline so that a long title wraps, while `MAX_NAME_CHARS` limits its length.
 */
function LiteListingTitle() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const name = useListingForm((form) => form.sellItem.name)

  return (
    <TextField
      kind="text"
      multiline
      hideClearButton
      label={t('listing:lite-listing.labels.title')}
      helperText={{ pattern: 'normal', text: t('listing:lite-listing.title-helper-text') }}
      accessibilityLabel={t('listing:a11y.title.label', { value: name })}
      accessibilityHint={t('listing:a11y.title.hint')}
      maxLength={MAX_NAME_CHARS}
      value={name}
      style={liteStyles.field}
      textInputStyle={growsWithText}
      onFocus={() => dispatch(sell_title_tap.trackThunk(id))}
      onChangeText={(text) => dispatch(updateName({ id, name: text }))}
    />
  )
}

function LiteListingDelivery() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  // Undefined until the delivery state has loaded, in which case the row shows an empty
  // placeholder.
  const text = useListingForm((form) => form.deliveryFieldState?.FlexibleShippingState?.selectedDeliveryText?.string)
  // Else List would be off without a word: the error and its retry stand on the next page.
  const hasFailed = useListingForm((form) => form.deliveryFieldAvailability === 'error')

  return (
    <DetailRow
      title={t('listing:lite-listing.labels.delivery')}
      value={hasFailed ? undefined : text}
      placeholder={hasFailed ? t('listing:delivery-details-error-message') : ''}
      onPress={() => navigation.push('LiteListingDeliveryOptions')}
    />
  )
}

/**
 * The tooltip needs four things at once: the delay is over, this screen has focus, it was not seen
 * before, and no authentication blocks the form. Closing it dispatches the seen mark, which hides
 * it through `wasShown`.
 */
function LiteListingOptionalDetailsCTA() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  // Anchors the tooltip. The view it points to is marked as not collapsable, because Android may
  // otherwise drop a plain wrapper view and leave nothing to measure.
  const button = useRef<ComponentRef<typeof View>>(null)
  const wasShown = useAppSelector((state) => state.listing.settings.liteListingOptionalDetailsTooltipWasShown)
  const isFocused = useIsFocused()
  // The authentication overlay covers the form then, and a tooltip would point to a button out of
  // reach.
  const isLocked = !!useAuthenticationInProcess()
  const [isDue, setIsDue] = useState(false)
  const closeTooltip = useCallback(() => dispatch(setLiteListingOptionalDetailsTooltipHasBeenViewed()), [dispatch])

  // Runs once per mount, and the cleanup stops the timer if the page goes first. The delay also
  // runs while another screen is on top: a seller who leaves after one second and returns after
  // five sees the tooltip at once.
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), TOOLTIP_DELAY_MS)
    return () => clearTimeout(timer)
  }, [])

  function open() {
    dispatch(sell_optional_details_tap.trackThunk(id))
    // Leads to the details page for a lite form; for a full form the same call would go to
    // 'Listing'.
    toForm.navigate('details')
  }

  return (
    <>
      <View ref={button} collapsable={false} style={styles.details}>
        <TextButton
          kind="textSubtle"
          iconKind="plus_outline_16"
          iconSpacing="small"
          title={t('listing:lite-listing.optional-details')}
          onPress={open}
        />
      </View>
      <Tooltip
        isVisible={isDue && isFocused && !wasShown && !isLocked}
        from={button}
        placement={PopoverPlacement.TOP}
        body={t('listing:lite-listing.optional-details-tooltip')}
        onRequestClose={closeTooltip}
      />
    </>
  )
}

const styles = StyleSheet.create({
  details: { alignSelf: 'center' },
  carousel: { marginTop: spacings.xSmall },
})
