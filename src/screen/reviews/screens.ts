import type { ScreenEntry } from '@/core/navigation/screens'
import { RatingScreen } from './RatingScreen'
import { ReviewsScreen } from './ReviewsScreen'

export const reviewsScreens: ScreenEntry[] = [
  { name: 'Rating', place: 'common', getComponent: () => RatingScreen },
  { name: 'Reviews', place: 'common', getComponent: () => ReviewsScreen },
]
