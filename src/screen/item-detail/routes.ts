import type { ItemDetailParams } from '@/core/item/ItemDetailContext'

declare module '@/core/navigation/routes' {
  interface Routes {
    ItemDetail: ItemDetailParams
  }
}
