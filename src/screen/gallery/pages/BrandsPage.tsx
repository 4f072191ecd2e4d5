/*
 * Tries out the brand selector in two forms, both fed from the brands in the store's master set.
 * One reports each choice in a toast, the other keeps a set of chosen brands.
 */
import { useState } from 'react'
import { BrandSelector } from '@/core/master/brand/BrandSelector'
import { useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'

/**
 * Joins the values of the selection for the toast: `{ kind: 'brand', id: 7 }` shows as "brand: 7".
 */
export function BrandsPage() {
  const { showToast } = useToast()
  const brands = useAppSelector((state) => state.entity.masterSet.itemBrands)
  return (
    <BrandSelector
      suggestedBrandIds={brands.slice(0, 2).map(({ id }) => id)}
      showIndex
      showRequestBrand
      onSelect={(selection) => showToast(Object.values(selection).join(': '))}
    />
  )
}

export function MultiBrandSample() {
  const brands = useAppSelector((state) => state.entity.masterSet.itemBrands)
  const [ids, setIds] = useState<number[]>([])
  // With `[3, 5]` chosen, 5 gives `[3]` and 8 gives `[3, 5, 8]`. A selection of another kind than
  // `brand` skips this and clears the list.
  const toggled = (id: number) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id])
  return (
    <BrandSelector
      selectedBrands={brands.filter(({ id }) => ids.includes(id))}
      showIndex
      onSelect={(selection) => setIds(selection.kind === 'brand' ? toggled(selection.id) : [])}
    />
  )
}
