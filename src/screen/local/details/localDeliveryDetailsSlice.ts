import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

/** One choice of the time-frame step. A window's id is its start. */
export type TimeWindowContent = { id: number; type: 'item' | 'cancel'; timeWindow?: api.TimeWindow }

export type LocationInfo = {
  stairs?: { numberOfFlights: number }
  hasElevator: boolean
  hasHardwoodFloors: boolean
  additionalNotes?: string
}

type Confirmed = {
  phoneNumber: string
  formattedLocationInfo: string
  numHelpers: number
  selectedTimeWindows: api.TimeWindow[]
}

type LocalDeliveryDetailsEntry = {
  buyerContact?: { phoneNumber: string }
  sellerContact?: { phoneNumber: string; address: api.DeliverAddress }
  location?: LocationInfo
  helpers?: { numHelpers: number }
  timeframe?: { selectedTimeWindowContents: TimeWindowContent[] }
  confirmed?: Confirmed
}

/** By the item's id. */
type State = { state: Record<string, LocalDeliveryDetailsEntry> }
type ForItem<Payload = unknown> = PayloadAction<Payload & { itemId: string }>

const initialState: State = { state: {} }

/** A reducer that replaces one group of the item's entry and leaves the others. */
const replacing =
  <Payload>(groupOf: (payload: Payload) => LocalDeliveryDetailsEntry) =>
  ({ state }: State, { payload }: ForItem<Payload>) => {
    state[payload.itemId] = { ...state[payload.itemId], ...groupOf(payload) }
  }

export const localDeliveryDetailsSlice = createSlice({
  name: 'localDeliveryDetails',
  initialState,
  reducers: {
    updateBuyerContact: replacing<{ phoneNumber: string }>(({ phoneNumber }) => ({ buyerContact: { phoneNumber } })),
    updateSellerContact: replacing<{ phoneNumber: string; address: api.DeliverAddress }>(
      ({ phoneNumber, address }) => ({ sellerContact: { phoneNumber, address } }),
    ),
    updateLocationInfo: replacing<Omit<LocationInfo, 'stairs'> & { numberOfFlights?: number }>(
      ({ numberOfFlights, hasElevator, hasHardwoodFloors, additionalNotes }) => {
        const stairs = numberOfFlights === undefined ? undefined : { numberOfFlights }
        return { location: { stairs, hasElevator, hasHardwoodFloors, additionalNotes } }
      },
    ),
    updateNumberOfHelpersInfo: replacing<{ numHelpers: number }>(({ numHelpers }) => ({ helpers: { numHelpers } })),
    updateSelectedTimeWindows: replacing<{ selectedTimeWindowContents: TimeWindowContent[] }>((choice) => ({
      timeframe: { selectedTimeWindowContents: [...choice.selectedTimeWindowContents].sort((a, b) => a.id - b.id) },
    })),
    confirm: replacing<Confirmed>(({ phoneNumber, formattedLocationInfo, numHelpers, selectedTimeWindows }) => ({
      confirmed: { phoneNumber, formattedLocationInfo, numHelpers, selectedTimeWindows },
    })),
    reset({ state }, { payload }: ForItem) {
      delete state[payload.itemId]
    },
  },
})

export const selectDeliveryDetails = (state: AppState, itemId: string): LocalDeliveryDetailsEntry | undefined =>
  state.localDelivery.state[itemId]
