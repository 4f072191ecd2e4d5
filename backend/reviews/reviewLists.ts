/*
 * Serves a user's reviews, as a paged list with statistics and as a short summary for each side.
 * The list mixes real reviews with entries made up from orders the seller cancelled, which have
 * zero stars and are not stored as reviews. Both kinds pass through `toReview`, while the
 * statistics and summaries are built from real reviews alone.
 */
import { api } from '../../src/schema/api.ts'
import { paginate } from '../frame/paging.ts'
import { route, type Viewer } from '../frame/routing.ts'
import { isCancelledBySeller } from '../orders/cancelRules.ts'
import { getOrder, ordersOf, type Side } from '../orders/orders.ts'
import { toUser } from '../users/userMessages.ts'
import { getUser, type ReviewRow, ratingsOf, reviewsOf } from '../users/users.ts'
import { allPhrases } from './phrases.ts'

const SAMPLE_REVIEWS = 3

/** A seller's cancellation stands among the reviews, without stars and without counting. */
const cancellationsOf = ({ db }: Viewer, userId: number) =>
  ordersOf(db, userId, 'seller')
    .filter(isCancelledBySeller)
    .map(
      ({ id: orderId, changed: created, isByItself }): ReviewRow => ({
        ...{ id: -orderId, userId, authorId: userId, orderId, side: 'seller', stars: 0, phraseIds: [], created },
        text: isByItself ? 'The seller didn’t send this order.' : 'The seller canceled this order.',
      }),
    )

/**
 * Zero stars is the mark of a cancellation entry. It is shown without an author, since its
 * `authorId` is just the rated seller.
 */
function toReview(viewer: Viewer, { orderId, authorId, side, stars, text, phraseIds, created }: ReviewRow) {
  const { Subject_BUYER, Subject_SELLER } = api.Review.Subject
  // `side` tells who was rated and `subject` who wrote, so the two are opposite: a review of a
  // seller comes from a buyer.
  return new api.Review({
    itemID: getOrder(viewer.db, orderId).itemId,
    user: stars === 0 ? undefined : toUser(viewer, getUser(viewer.db, authorId)),
    // What the author was in that order.
    subject: side === 'seller' ? Subject_BUYER : Subject_SELLER,
    starRating: stars as api.StarRating,
    isCancelReview: stars === 0,
    message: text,
    feedbacks: [...allPhrases('praise'), ...allPhrases('blame')].filter(({ id }) => phraseIds.includes(id)),
    created,
  })
}

function statsOf(reviews: ReviewRow[], isOwn: boolean) {
  const count = (fits: (review: ReviewRow) => boolean) => reviews.filter(fits).length
  const withStars = (wanted: number) => count(({ stars }) => stars === wanted)
  // Phrases nobody picked are dropped, and the rest are sorted by how often they were picked.
  const phrases = (kind: 'praise' | 'blame') =>
    allPhrases(kind)
      .map(
        (feedback) =>
          new api.ReviewFeedbackStat({
            feedback,
            numReviews: count(({ phraseIds }) => phraseIds.includes(feedback.id)),
          }),
      )
      .filter(({ numReviews }) => numReviews > 0)
      .sort((a, b) => b.numReviews - a.numReviews)
  // Negative phrases are counted only for users looking at their own reviews. Others get an empty
  // list, though the star counts still include low ratings.
  return new api.ReviewStats({
    totalCount: reviews.length,
    sellerCount: count(({ side }) => side === 'seller'),
    buyerCount: count(({ side }) => side === 'buyer'),
    oneStarCount: withStars(1),
    twoStarCount: withStars(2),
    threeStarCount: withStars(3),
    fourStarCount: withStars(4),
    fiveStarCount: withStars(5),
    positiveFeedback: phrases('praise'),
    negativeFeedback: isOwn ? phrases('blame') : [],
  })
}

export const reviewListRoutes = [
  route('GET /v1/users/{userId}/reviews', api.GetUserReviewHistoryResponse, (call) => {
    const { db, query } = call
    const { id } = getUser(db, call.params.userId)
    const reviews = reviewsOf(db, id)
    // A missing filter becomes 0, which lets everything through. Cancellations have zero stars and
    // no phrases, so they show up only when neither filter is set.
    const { rows, next } = paginate(db, {
      list: `reviews of ${id}`,
      token: query.get('nextPageToken'),
      filter: { stars: Number(query.get('starRatings')), phraseId: Number(query.get('feedbackOptionIds')) },
      rows: ({ stars, phraseId }) =>
        [...reviews, ...cancellationsOf(call, id)].filter(
          (review) => (!stars || review.stars === stars) && (!phraseId || review.phraseIds.includes(phraseId)),
        ),
      // Newest first. For entries of the same moment the id decides, which keeps the order stable
      // between pages. Cancellations use the negated order id.
      keyOf: (review) => [-review.created, -review.id],
    })
    // The statistics come from the full list of reviews, so they stay the same whatever the filter
    // or page.
    return {
      reviews: rows.map((row) => toReview(call, row)),
      stats: statsOf(reviews, call.userId === id),
      nextPageToken: next,
    }
  }),

  route('GET /v1/users/{userId}/reviews/summary', api.GetUserReviewSummaryResponse, (call) => {
    const { id: userId } = getUser(call.db, call.params.userId)
    const all = reviewsOf(call.db, userId)
    // Ratings cover the whole side, while the samples stop at three. Exactly three reviews
    // therefore give `hasMoreReviews` false, and a fourth makes it true.
    function summaryAs(side: Side) {
      const reviews = all.filter((review) => review.side === side)
      return new api.GetUserReviewSummaryResponse.Summary({
        userRatings: ratingsOf(call.db, userId, side),
        sampleReviews: reviews.slice(0, SAMPLE_REVIEWS).map((row) => toReview(call, row)),
        hasMoreReviews: reviews.length > SAMPLE_REVIEWS,
      })
    }
    return { sellerSummary: summaryAs('seller'), buyerSummary: summaryAs('buyer') }
  }),
]
