export type ReportItemParams = { itemId: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    ReportItem: ReportItemParams
  }
}
