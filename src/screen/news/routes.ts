export type NewsParams = { newsId: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    News: NewsParams
  }
}
