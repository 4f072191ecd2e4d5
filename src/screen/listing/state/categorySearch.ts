import Fuse from 'fuse.js'
import type { api } from '@/schema/api'

export type CategorySearchEntry = {
  id: number
  name: string
  parentNameChain: string
  parentNameChainAccessibilityLabel: string
}

/** Top-level categories get no entry. */
function generateCategorySearchIndex(categories: api.ItemCategory[]): CategorySearchEntry[] {
  const byId = new Map(categories.map((category) => [category.id, category]))

  return categories
    .filter(({ parentId }) => parentId !== 0)
    .map(({ id, name, parentId }) => {
      const parents: api.ItemCategory[] = []
      let parent = byId.get(parentId)
      while (parent && !parents.includes(parent)) {
        parents.unshift(parent)
        parent = byId.get(parent.parentId)
      }
      const names = parents.map((category) => category.name)
      return { id, name, parentNameChain: names.join(' > '), parentNameChainAccessibilityLabel: names.join(' ') }
    })
}

export const createCategorySearchClient = (categories: api.ItemCategory[]) =>
  new Fuse(generateCategorySearchIndex(categories), {
    threshold: 0.2,
    keys: [
      { name: 'name', weight: 1 },
      { name: 'parentNameChain', weight: 0.5 },
    ],
  })
