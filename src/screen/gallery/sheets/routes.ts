/**
 * Lists the sample kinds and types the sheet routes; a new kind also needs an entry in the samples
 * of GallerySheet.
 */
export type SheetSampleKind = 'options' | 'exits' | 'form' | 'list' | 'stack'

declare module '@/core/navigation/routes' {
  interface Routes {
    GallerySheet: { kind: SheetSampleKind; onDismiss: () => void }
    GallerySheetFilters: undefined
    GallerySheetBrands: undefined
  }
}
