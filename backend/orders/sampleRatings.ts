/*
 * Builds a fixed list of ratings of sellers and a single rating of a buyer, all through one
 * helper.
 */
import type { Rating } from './reviews.ts'

/**
 * Phrase ids are the remaining arguments, so a call without them, such as "Smooth from start to
 * finish.", gives an empty array, not undefined.
 */
const rating = (stars: number, text: string, ...phraseIds: number[]): Rating => ({ stars, text, phraseIds })

export const SELLER_RATINGS = [
  rating(5, 'Exactly as described and shipped the next day. Thank you!', 1, 2),
  rating(5, 'Beautifully packed, and even better in person.', 3),
  rating(5, 'Quick answers and a fair price. Would buy again.', 4),
  rating(4, 'Good item. Shipping took a little longer than I hoped.', 1),
  rating(5, 'Arrived early and in perfect shape.', 2, 3),
  rating(5, 'Friendly seller, honest photos.', 1, 4),
  rating(5, 'Smooth from start to finish.'),
  rating(3, 'It works, but the box was too thin for the trip.', 13),
  rating(5, 'Just what I was looking for.', 1),
  rating(4, 'A small mark that wasn’t in the photos, otherwise great.', 2),
  rating(5, '', 1, 2, 3),
]

export const BUYER_RATING = rating(5, 'A pleasure to sell to. Enjoy!', 21)
