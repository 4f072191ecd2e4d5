export type RatingParams = {
  /** Who is rated. */
  userId: string
  itemId: string
  /** Whether the one who rates is the seller. */
  isSeller: boolean
}

declare module '@/core/navigation/routes' {
  interface Routes {
    Rating: RatingParams
    Reviews: { userId: string }
  }
}
