/**
 * Adds two category routes to the shared Routes type; only L1Categories takes params.
 */
export type L1CategoriesParams = { parentId: number }

declare module '@/core/navigation/routes' {
  interface Routes {
    L0Categories: undefined
    L1Categories: L1CategoriesParams
  }
}
