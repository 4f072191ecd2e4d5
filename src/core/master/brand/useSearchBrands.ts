/*
 * Fuzzy search over brand names in two steps: the field shows each key at once, while the search
 * runs on a second copy of the text that follows after a pause.
 */
import Fuse from 'fuse.js'
import { useEffect, useMemo, useState } from 'react'
import type { api } from '@/schema/api'

const TYPING_PAUSE = 200
const MOST_RESULTS = 20

export function useSearchBrands(brands: readonly api.ItemBrand[]) {
  const [keyword, setKeyword] = useState('')
  const [searched, setSearched] = useState('')
  const search = useMemo(() => createSearch(brands), [brands])
  const results = useMemo(() => search(searched.trim()), [search, searched])

  // Each key clears the timer of the key before, so a quickly typed word is searched once, 200 ms
  // after its last letter.
  useEffect(() => {
    const timer = setTimeout(() => setSearched(keyword), TYPING_PAUSE)
    return () => clearTimeout(timer)
  }, [keyword])

  return { keyword, setKeyword, results, isLoading: keyword !== searched, isSearching: keyword !== '' }
}

function createSearch(brands: readonly api.ItemBrand[]) {
  // Built at the first search: most people pick from the list without typing.
  let fuse: Fuse<api.ItemBrand> | undefined
  return (keyword: string) => {
    if (keyword === '') return []
    // The index lives as long as this closure; a new brand list makes a new closure, so old brands
    // are never searched.
    fuse ??= new Fuse(brands, { keys: ['name'], threshold: 0.2, ignoreDiacritics: true })
    return fuse.search(keyword, { limit: MOST_RESULTS }).map(({ item }) => item)
  }
}
