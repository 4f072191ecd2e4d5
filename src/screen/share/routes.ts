import type { api } from '@/schema/api'

export type ShareParams = { isMine: boolean } & (
  | { type: 'item'; itemId: string; itemPhoto?: string; itemName?: string }
  | { type: 'profile'; userId: string }
  | { type: 'hashtag'; searchId: string; hashtagSummary: api.GetHashtagSummaryResponse }
)

declare module '@/core/navigation/routes' {
  interface Routes {
    SocialShareBottomSheet: ShareParams
  }
}
