/*
 * Welcomes an invited user with a dialog about the sign-up coupon, and offers to invite others or
 * start shopping. It keeps no open state of its own: whether it shows follows from a stored
 * preference, the user's coupons and the focus of the screen. Each way out therefore has to mark
 * the dialog as viewed, or it would come back.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { INVITEE_FIRST_PURCHASE_COUPON_VALUE } from '@/core/account/referralConstants'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { selectMyCoupons } from '@/core/balance/myCouponsSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { updateReferralWelcomeDialogViewed } from '@/core/preferences/invitationPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import {
  invitee_reg_comp_modal_close_tap,
  invitee_reg_comp_modal_invite_tap,
  invitee_reg_comp_modal_shopping_tap,
  invitee_reg_comp_modal_view,
} from '@/core/user/profileEvents'
import { Dialog, DialogContent, Illustration, type ModalHandle, Text, TextButton } from '@/design'
import welcomeGift from '@/design/art/welcome-gift.svg'

/** What an invited user gets at sign-up. */
const WELCOME_COUPON_ID = 314

/**
 * The comparison with false is strict, so a preference that is still undefined keeps the dialog
 * away. The coupon must also be among the loaded rows. Until they arrive, the dialog isn't due.
 */
const selectIsWelcomeDue = (state: AppState) =>
  state.invitation.referralWelcomeDialogViewed === false &&
  selectMyCoupons(state).rows.some(({ id }) => id === WELCOME_COUPON_ID)

export function MyProfileReferralWelcomeDialog() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const dialog = useRef<ModalHandle>(null)
  // The tab stays mounted under whatever opens next, such as the last steps of a sign-up.
  const isFocused = useIsFocused()
  // The selector hook stands first on purpose: behind `isFocused &&` it would be skipped in some
  // renders, which React forbids.
  const isVisible = useAppSelector(selectIsWelcomeDue) && isFocused

  // Runs whenever the dialog becomes visible. If focus is lost and regained before it is marked as
  // viewed, the view is tracked again.
  useEffect(() => {
    if (isVisible) dispatch(invitee_reg_comp_modal_view.trackThunk())
  }, [dispatch, isVisible])

  const markViewed = () => dispatch(updateReferralWelcomeDialogViewed(true))

  // For the close button only. A press on the backdrop marks the dialog as viewed but tracks no
  // close tap.
  function close() {
    markViewed()
    dispatch(invitee_reg_comp_modal_close_tap.trackThunk())
  }

  // Shared by both buttons, which differ only in the target and the event.
  function leaveFor(route: 'Referrals' | 'Home', event: TrackEvent) {
    // Navigation is handed to the dialog's handle and not done at once, so that it doesn't run
    // into the interaction still going on.
    dialog.current?.runAfterInteractions(() => {
      navigation.navigate(route)
      dispatch(event.trackThunk())
    })
    // Stands outside the callback, so the dialog is marked without waiting for the navigation.
    markViewed()
  }

  return (
    <Dialog ref={dialog} isVisible={isVisible} onCloseButtonPress={close} onBackdropPress={markViewed}>
      <DialogContent
        image={<Illustration source={welcomeGift} size={140} />}
        title={t('my-profile:referral-dialog.welcome-to-vendaro')}
        bodyText={(textProps) => (
          <Text {...textProps}>
            {t('my-profile:referral-dialog.you-received')}
            <Text typography="h5">{` ${INVITEE_FIRST_PURCHASE_COUPON_VALUE} `}</Text>
            {t('my-profile:referral-dialog.coupon-to-shop')}
          </Text>
        )}
        primaryButton={
          <TextButton
            kind="filledPrimary"
            title={t('my-profile:referral-dialog.earn-more')}
            onPress={() => leaveFor('Referrals', invitee_reg_comp_modal_invite_tap)}
          />
        }
        secondaryButton={
          <TextButton
            kind="text"
            title={t('my-profile:referral-dialog.start-shopping')}
            onPress={() => leaveFor('Home', invitee_reg_comp_modal_shopping_tap)}
          />
        }
      />
    </Dialog>
  )
}
