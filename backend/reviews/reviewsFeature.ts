import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Call, type Feature, route, routeWithBody } from '../frame/routing.ts'
import { latestOwnOrder, sideOf } from '../orders/orders.ts'
import { rate } from '../orders/reviews.ts'
import { PRAISE_FROM, phrasesFor } from './phrases.ts'
import { reviewListRoutes } from './reviewLists.ts'

const STARS: api.StarRating[] = [1, 2, 3, 4, 5]
const MAX_TEXT_LENGTH = 1000

function ratingOf({ db, params, requireUser }: Call<'itemId'>) {
  const order = latestOwnOrder(db, params.itemId, requireUser())
  const by = sideOf(order, requireUser())
  return { order, by, rated: by === 'buyer' ? ('seller' as const) : ('buyer' as const) }
}

export const reviewsFeature: Feature = {
  routes: [
    ...reviewListRoutes,

    route('GET /v1/review/options/{itemId}', api.GetReviewFeedbackOptionsResponse, (call) => {
      const { rated } = ratingOf(call)
      const options = STARS.map((starRating) => {
        const headerMessage = starRating >= PRAISE_FROM ? 'What went well?' : 'What could have been better?'
        return new api.ReviewFeedbackOption({ starRating, headerMessage, messages: phrasesFor(rated, starRating) })
      })
      return { options }
    }),

    routeWithBody('POST /v1/review/{itemId}', api.PostReviewRequest, api.Empty, (call, request) => {
      const { order, by, rated } = ratingOf(call)
      const [stars, text] = [request.starRating, request.message.trim()]
      if (!STARS.includes(stars)) throw badInput('Please choose one to five stars.')
      if (text.length > MAX_TEXT_LENGTH) throw badInput('A review has at most 1,000 characters.')
      const phraseIds = phrasesFor(rated, stars)
        .map(({ id }) => id)
        .filter((id) => request.feedbackOptionIds.includes(id))
      rate(call.db, order, by, { stars, text, phraseIds })
      return {}
    }),
  ],
}
