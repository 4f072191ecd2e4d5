import { createSlice } from '@reduxjs/toolkit'
import { getHighVolumeSeller } from '@/core/api/endpoints/kyc'
import { api } from '@/schema/api'

const { DISCLOSURE_STATUS_PARTIAL, DISCLOSURE_STATUS_FULL } = api.HighVolumeSeller.DisclosureStatus

export const highVolumeSellerSlice = createSlice({
  name: 'highVolumeSeller',
  initialState: { shouldDiscloseInfo: false, isConfirmed: false },
  reducers: {},
  extraReducers(builder) {
    builder.addCase(getHighVolumeSeller.fulfilled, (state, { payload: { seller } }) => {
      if (!seller) return
      const disclosure = seller.addressDisclosureStatus
      state.isConfirmed = seller.confirmedAt > 0
      state.shouldDiscloseInfo = disclosure === DISCLOSURE_STATUS_PARTIAL || disclosure === DISCLOSURE_STATUS_FULL
    })
  },
})
