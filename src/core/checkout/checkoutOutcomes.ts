import type { ActionReducerMapBuilder } from '@reduxjs/toolkit'
import { getItemOrderInfo } from '@/core/api/endpoints/local'
import {
  hideOfferWhatsNextBanner,
  restoreAppliedBalanceLastTransaction,
  restoreShouldHideOfferWhatsNextBanner,
  updateAppliedBalanceLastTransaction,
} from './checkoutPreferences'
import { type CheckoutState, localOptionOf } from './checkoutState'
import { changeLocalOption, fromItemOrderInfo } from './localOption'

export type CheckoutSliceState = {
  /** By the key of the checkout's route. */
  state: Record<string, CheckoutState>
  /** Whether the last purchase used the balance; absent while the buyer never had the choice. */
  appliedBalanceLastTransaction?: boolean
  shouldHideOfferWhatsNextBanner?: boolean
}

type Builder = ActionReducerMapBuilder<CheckoutSliceState>

function addPreferenceCases(builder: Builder) {
  builder
    .addCase(restoreAppliedBalanceLastTransaction.fulfilled, (slice, { payload }) => {
      slice.appliedBalanceLastTransaction = payload
    })
    .addCase(updateAppliedBalanceLastTransaction.pending, (slice, { meta }) => {
      slice.appliedBalanceLastTransaction = meta.arg
    })
    .addCase(restoreShouldHideOfferWhatsNextBanner.fulfilled, (slice, { payload }) => {
      slice.shouldHideOfferWhatsNextBanner = payload
    })
    .addCase(hideOfferWhatsNextBanner.pending, (slice) => {
      slice.shouldHideOfferWhatsNextBanner = true
    })
}

export function addOutcomeCases(builder: Builder) {
  addPreferenceCases(builder)
  builder.addCase(getItemOrderInfo.fulfilled, ({ state }, { payload, meta }) => {
    const checkout = meta.arg.checkoutId === undefined ? undefined : state[meta.arg.checkoutId]
    if (!checkout) return
    checkout.isGetItemOrderInfoRequestFulfilledOnce = true
    changeLocalOption(checkout, fromItemOrderInfo(localOptionOf(checkout), payload))
  })
}
