export type FeaturedPageParams = { id: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    FeaturedPage: FeaturedPageParams
  }
}
