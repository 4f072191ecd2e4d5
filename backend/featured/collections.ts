import { CATEGORIES } from '../master/categories.ts'
import { scene } from '../pictures/addresses.ts'

export type Collection = {
  id: string
  title: string
  description: string
  picture: string
  categoryId: number[]
  keywords: string[]
  /** Introduces the picks by price. */
  budgets: { description: string; picture: string }
}

const idsOf = (...names: string[]) => CATEGORIES.filter(({ name }) => names.includes(name)).map(({ id }) => id)

export const SLOW_SUNDAYS: Collection = {
  id: 'slow-sundays',
  title: 'Sound for slow Sundays',
  description: 'Records to flip, radios to tune, and instruments that are ready for a second player.',
  picture: scene(['1f4bf', '1f3a7', '1f4fb', '1f3b8'], 5),
  categoryId: idsOf('Music', 'Audio', 'Records'),
  keywords: ['Guitar', 'Headphones', 'Radio', 'Violin', 'Trumpet', 'Drum', 'Album'],
  budgets: { description: 'Good sound doesn’t have to cost much.', picture: scene(['1f3ba', '1f941', '1f3bb'], 0) },
}

export const FRESH_NEST: Collection = {
  id: 'fresh-nest',
  title: 'A fresh nest for less',
  description: 'Furniture and small things that make a room yours. Many can come to your door.',
  picture: scene(['1fab4', '1f6cb-fe0f', '1f570-fe0f', '1fa91'], 3),
  categoryId: idsOf('Home'),
  keywords: ['Sofa', 'Chair', 'Mirror', 'Plant', 'Clock', 'Painting', 'Teapot'],
  budgets: { description: 'Start with one corner.', picture: scene(['1fad6', '1f5bc-fe0f', '1fa9e'], 2) },
}

export const COLLECTIONS = [SLOW_SUNDAYS, FRESH_NEST]
