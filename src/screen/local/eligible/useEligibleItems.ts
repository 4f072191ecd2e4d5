import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { findDefaultAddress } from '@/core/address/addressSelectors'
import { useAddresses } from '@/core/address/useAddresses'
import { hasChangedMeanwhile, refusalOf, saysGone } from '@/core/api/apiError'
import { getLocalItemsEligible, patchBulkApplyLocal } from '@/core/api/endpoints/local'
import type { ErrorHandler } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import type { Selection } from '@/core/ui/bulk/selection'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

const listNewItem = () => void runAfterNavigation(() => openRoute('ListingStack', { mode: 'new' }))

const shopLocal = () =>
  void runAfterNavigation(() =>
    openRoute('SearchResult', {
      criteria: new api.SearchCriteria({ shippingType: [api.ShippingType.LOCAL_DELIVERY] }),
      searchType: api.TrackRequest.SearchType.SEARCH_LOCAL_HOME,
    }),
  )

export function useEligibleItems() {
  const { t } = useTranslation()
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const [selection, setSelection] = useState<Selection>(new Set())
  const totalSavings = useAppSelector((state) => state.myTransactions.localEligibleItems.totalSavings)
  const list = usePagedList({
    select: (state) => state.myTransactions.localEligibleItems.eligibleItems,
    load: (pageId) => getLocalItemsEligible({ pageId }),
    onError: showDialogOnError(),
  })
  useAddresses({ onError: logOnError })

  const setUpFirst = () => navigation.navigate('SellingLocalConfig', { onNextClicked: () => void run(send) })

  const showError: ErrorHandler = (result) => {
    const buttons = {
      primaryButtonProps: { title: t('local-assistant:change-address'), onPress: setUpFirst },
      secondaryButtonProps: { title: t('common:not-now') },
    }
    const isUnserved = result.apiError?.error?.code === api.Error.Code.LOCAL_DELIVERY_UNAVAILABLE
    showDialogOnError(isUnserved ? buttons : {})(result)
  }

  async function send() {
    const req = new api.PatchLocalItemsRequest({ items: list.rows.filter(({ itemId }) => selection.has(itemId)) })
    const outcome = await dispatch(patchBulkApplyLocal({ req }), showError)
    if (patchBulkApplyLocal.rejected.match(outcome)) {
      // An item that was sold meanwhile must leave the list, or the change could never be sent.
      if (hasItemChanged(outcome)) await list.refresh()
      return
    }
    setSelection(new Set())
    list.refresh()
    if (!navigation.isFocused()) return
    navigation.navigate('LocalEligibleItems', {
      onListSomethingElseClicked: listNewItem,
      onShopVendaroLocalClicked: shopLocal,
    })
  }

  return {
    ...{ list, totalSavings, selection, setSelection, isBusy },
    apply: () => (findDefaultAddress(store.getState().entity.deliverAddresses) ? run(send) : setUpFirst()),
    startListing() {
      if (!navigation.isFocused()) return
      navigation.popToTop()
      listNewItem()
    },
  }
}

const hasItemChanged = (outcome: { payload: unknown }) =>
  hasChangedMeanwhile(outcome) || saysGone(refusalOf(outcome)?.code)
