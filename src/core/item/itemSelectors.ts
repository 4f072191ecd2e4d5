import { createAppSelector } from '@/core/store/createAppSelector'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import {
  getStandardShippingFee,
  hasStandardShipping,
  isShippingFreeForBuyer,
  prioritizedLocalDeliveryItemInfo,
} from './itemDelivery'

type Props = { itemId: string }
type ItemSelector<Value> = (state: AppState, props: Props) => Value

export const useItemSelector = <Value>(makeSelector: () => ItemSelector<Value>, itemId: string) =>
  useMemoizedAppSelector(makeSelector, (state, select) => select(state, { itemId }))

export const selectItem = (state: AppState, { itemId }: Props) => state.entity.items[itemId]
export const selectItemDetail = (state: AppState, { itemId }: Props) => state.entity.itemDetails[itemId]
const selectPage = (state: AppState, { itemId }: Props) => state.item.details[itemId]?.data
const selectLikes = (state: AppState, { itemId }: Props) => state.item.likes[itemId]
const selectCoupon = (state: AppState, { itemId }: Props) => state.entity.defaultCoupons[itemId]

const factory =
  <Input, Value>(name: string, input: ItemSelector<Input>, derive: (input: Input) => Value) =>
  (): ItemSelector<Value> =>
    createAppSelector(name, [input], derive)

export const makeSelectItem = factory('makeSelectItem', selectItem, (item) => item)
export const makeSelectItemStatus = factory('makeSelectItemStatus', selectItem, (item) => item?.status)
export const makeSelectItemDetails = factory('makeSelectItemDetails', selectItemDetail, (detail) => detail)
export const makeSelectItemLikers = factory('makeSelectItemLikers', selectLikes, (likes) => likes?.details)

export const makeIsBundle = factory(
  'makeIsBundle',
  selectItemDetail,
  (detail) => detail?.type === api.ItemType.ITEM_TYPE_BUNDLE,
)

export const makeIsBulkyItem = factory(
  'makeIsBulkyItem',
  selectItemDetail,
  (detail) => detail?.localItemAttributes?.localDeliveryType === api.LocalDeliveryType.LocalDeliveryType_FURNITURE,
)

export const useIsBulkyItem = (itemId: string) => useItemSelector(makeIsBulkyItem, itemId)

export const makeIsViewerSeller =
  (): ItemSelector<boolean> =>
  ({ auth, entity }, { itemId }) =>
    !!auth.currentUserID && auth.currentUserID === entity.items[itemId]?.sellerId

export const makeSelectItemPhotos = () =>
  createAppSelector(
    'makeSelectItemPhotos',
    [
      (state, props: Props) => selectItemDetail(state, props)?.photoUrls,
      (state, props: Props) => selectItem(state, props)?.photoUrl,
    ],
    (photoUrls, photoUrl) => {
      if (photoUrls?.length) return photoUrls
      return photoUrl ? [photoUrl] : []
    },
  )

export const makeSelectTopBar = factory('makeSelectTopBar', selectPage, (page) => page?.layout?.topBarComponent)
export const makeSelectBottomBar = factory(
  'makeSelectBottomBar',
  selectPage,
  (page) => page?.layout?.bottomBarComponent,
)

export const makeSelectPresetOffers = factory(
  'makeSelectPresetOffers',
  selectPage,
  (page) => page?.contents?.itemPriceCTAContents[0]?.presetOffers ?? [],
)

export const makeSelectCommentCount = factory(
  'makeSelectCommentCount',
  selectPage,
  (page) => page?.contents?.commentsContents[0]?.commentCount,
)

const meetupOf = (page: api.ItemDetailResponse | undefined) =>
  page?.layout?.components.find(({ kind }) => kind === api.ItemDetailComponent.Kind.Kind_MEETUP)

export const makeIsMeetupEligible = factory('makeIsMeetupEligible', selectPage, (page) => !!meetupOf(page))

export const makeMeetupDistanceText = factory('makeMeetupDistanceText', selectPage, (page) => {
  const meetup = meetupOf(page)
  return meetup && page?.contents?.meetupContent[meetup.index]?.mapDecorationRectangle?.text
})

export const isShippingCoupon = (coupon: api.Coupon | null | undefined) =>
  coupon?.applyAgainst === api.Coupon.ApplyAgainst.APPLY_AGAINST_SHIPPING

export const makeSelectActiveShippingCoupon = factory('makeSelectActiveShippingCoupon', selectCoupon, (coupon) =>
  isShippingCoupon(coupon) ? coupon : undefined,
)

/** The two ways of delivery, each absent when the item doesn't offer it. */
export const makeSelectShippingDetails = () =>
  createAppSelector(
    'makeSelectShippingDetails',
    [selectItemDetail, (state) => state.entity.localDeliveryPartners],
    (detail, partners) => {
      const isFree = isShippingFreeForBuyer(detail)
      const info = prioritizedLocalDeliveryItemInfo(detail)
      const partner = info && partners[info.partnerId]
      const standardFee = isFree || detail?.isShippingTevi ? 0 : (getStandardShippingFee(detail) ?? 0)
      return {
        localDeliveryInfo: partner && { feeForBuyer: isFree ? 0 : info.deliveryPrice, partner, info },
        standardShippingInfo: hasStandardShipping(detail)
          ? { feeForBuyer: standardFee, overallEta: detail?.overallEta || undefined }
          : undefined,
      }
    },
  )

/** A search for more items like this one. */
export const makeSelectSearchCriteriaWithItemId = () =>
  createAppSelector('makeSelectSearchCriteriaWithItemId', [selectItem, selectItemDetail], (item, detail) => {
    if (!item || !detail) return undefined
    const listOf = (id: number) => (id === 0 ? undefined : [id])
    return new api.SearchCriteria({
      keyword: item.name,
      categoryId: listOf(item.categoryId),
      brandId: listOf(detail.brandId),
      sizeId: listOf(detail.sizeId),
      status: [api.Item.Status.ON_SALE],
    })
  })

export function selectIsItemGone({ item, entity }: AppState, itemId: string) {
  const { CANCEL, ADMIN_CANCEL } = api.Item.Status
  const status = entity.items[itemId]?.status
  return item.details[itemId]?.failure === 'gone' || status === CANCEL || status === ADMIN_CANCEL
}
