export type ItemDetailCommentsParams = { itemId: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    ItemDetailComments: ItemDetailCommentsParams
  }
}
