import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { postReview } from '@/core/api/endpoints/review'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useTyped } from '@/core/ui/typed/useTyped'
import { useAlert } from '@/core/ui/useAlert'
import { requestStoreReview } from '@/platform/storeReview'
import { api } from '@/schema/api'
import { useFetchPostShippingWeightInfo } from '@/screen/order/adjustment/useFetchPostShippingWeightInfo'
import { reloadOrderQuietly, runOrderAction } from '@/screen/order/orderOperations'
import { useOrder } from '@/screen/order/useOrder'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import { order_status_buyer_rate_comp, order_status_seller_rate_comp } from './reviewEvents'

export function useRating(options: api.ReviewFeedbackOption[]) {
  const { itemId, isSeller } = useAppRouteParams('Rating')
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const { orderId } = useOrder()
  const fetchWeightInfo = useFetchPostShippingWeightInfo()
  const { isBusy, run } = useBusyAction()
  const { text: stars, setText: setStars } = useTyped(`stars for ${itemId}`)
  const { text: phrases, setText: setPhrases } = useTyped(`phrases about ${itemId}`)
  const { text: comment, setText: setComment } = useTyped(`rating of ${itemId}`)
  const [isConfirmed, setIsConfirmed] = useState(false)
  const [isPosted, setIsPosted] = useState(false)
  const option = options.find(({ starRating }) => String(starRating) === stars)
  const phraseIds = phrases.split(' ').filter(Boolean).map(Number)

  function chooseStars(count: number) {
    if (count === option?.starRating) return
    setStars(String(count))
    setPhrases('')
  }

  /** The rating is posted, so the screen closes whatever becomes of the check. */
  async function checkShippingWeight(stars: api.StarRating) {
    const shippingAdjustmentData = await fetchWeightInfo({ orderId })
    if (!navigation.isFocused()) return
    navigation.goBack()
    if (shippingAdjustmentData)
      runAfterNavigation(() => openRoute('ShippingAdjustment', { itemId, shippingAdjustmentData }))
    else if (!isSeller && stars === api.StarRating.STAR_RATING_5_STAR) requestStoreReview().catch(Logger.warn)
  }

  async function submitRatingButton() {
    if (!option || !isConfirmed || isPosted) return
    const data = new api.PostReviewRequest({
      starRating: option.starRating,
      feedbackOptionIds: phraseIds,
      message: comment,
    })
    const post = async () => {
      const posting = await dispatch(postReview({ itemId, data }))
      // The order's page has loaded already, without this rating.
      if (!navigation.isFocused()) await dispatch(reloadOrderQuietly(orderId))
      return posting
    }
    const outcome = await dispatch(runOrderAction(orderId, post))
    if (!outcome) return
    if (postReview.rejected.match(outcome)) {
      if (!outcome.meta.aborted) showAlert({ title: t('common:error'), message: `Error: ${String(outcome.payload)}` })
      return
    }
    setIsPosted(true)
    dispatch((isSeller ? order_status_seller_rate_comp : order_status_buyer_rate_comp).trackThunk({ itemId }))
    await checkShippingWeight(option.starRating)
    for (const setText of [setStars, setPhrases, setComment]) setText('')
  }

  return {
    ...{ option, phraseIds, comment, isConfirmed, chooseStars, setComment },
    isBusy: isBusy || isPosted,
    canSubmit: !!option && isConfirmed,
    togglePhrase: (id: number) =>
      setPhrases((phraseIds.includes(id) ? phraseIds.filter((other) => other !== id) : [...phraseIds, id]).join(' ')),
    toggleConfirmed: () => setIsConfirmed(!isConfirmed),
    submit: () => run(submitRatingButton),
  }
}
