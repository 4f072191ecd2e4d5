/*
 * Names the selling tabs and adds the params of the transaction screens to the app-wide `Routes`
 * by merging into its interface. `undefined` stands for a route without params. The tab names
 * appear again as keys in `Routes`, so both places must change together.
 */
import type { api } from '@/schema/api'

export const SELLING_TAB_LISTINGS = 'SellingListings'
export const SELLING_TAB_IN_PROGRESS = 'SellingInProgress'

export type SellingTabName = typeof SELLING_TAB_LISTINGS | typeof SELLING_TAB_IN_PROGRESS | 'SellingCompleted'

declare module '@/core/navigation/routes' {
  interface Routes {
    /** Without `screen` it opens on the profile's `initialSellingTab`. */
    Selling: { screen: SellingTabName } | undefined
    SellingListings: undefined
    SellingInProgress: undefined
    SellingCompleted: undefined
    Buying: undefined
    BuyingInProgress: undefined
    BuyingCompleted: undefined
    SortByBottomSheet: {
      availableSortOptions: api.MyTransactionsSortOption[]
      appliedSortKind?: api.MyTransactionsSortOption.Kind
      changeSort: (option: api.MyTransactionsSortOption) => void
    }
  }
}
