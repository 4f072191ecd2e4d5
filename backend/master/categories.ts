/*
 * Turns a nested table of departments, groups and kinds into one flat list of categories, linked
 * by `parentId` and sorted by id. Ids come from places in the table, so a change of order there
 * renumbers categories. Brand and size groups are found while the list is built and handed down to
 * the lower levels. The paths from the top are then worked out once, when the module loads, and
 * the lookups read them from a map.
 */
import { BRAND_GROUPS, type BrandFamily } from './attributes.ts'

type Department = {
  name: string
  emoji: string
  brands?: BrandFamily
  /** Group name → kind name → emoji. */
  groups?: Record<string, Record<string, string>>
  /**
   * Its keys must be spelled like those in `groups`. The type doesn't check this, and a group
   * whose name isn't found here gets size group 0. The values are places in SIZE_GROUPS, counted
   * from 1.
   */
  sizeGroupIds?: Record<string, number>
}

const DEPARTMENTS: Department[] = [
  {
    name: 'Women',
    emoji: '1f457',
    brands: 'fashion',
    sizeGroupIds: { Clothing: 1, Shoes: 2 },
    groups: {
      Clothing: { Dresses: '1f457', Blouses: '1f45a' },
      Shoes: { Heels: '1f460', Sandals: '1f461', Boots: '1f462' },
      Bags: { Handbags: '1f45c', Purses: '1f45b' },
      Jewelry: { Rings: '1f48d', Beads: '1f4ff' },
      Accessories: { 'Sun hats': '1f452' },
    },
  },
  {
    name: 'Men',
    emoji: '1f455',
    brands: 'fashion',
    sizeGroupIds: { Clothing: 3, Shoes: 4 },
    groups: {
      Clothing: { 'T-shirts': '1f455', Jeans: '1f456', Coats: '1f9e5', 'Shirts and ties': '1f454' },
      Shoes: { 'Leather shoes': '1f45e', 'Running shoes': '1f45f', 'Hiking boots': '1f97e' },
      Accessories: { Caps: '1f9e2', Sunglasses: '1f576-fe0f', Watches: '231a' },
    },
  },
  {
    name: 'Kids',
    emoji: '1f9f8',
    brands: 'kids',
    groups: {
      Toys: { 'Teddy bears': '1f9f8', Puzzles: '1f9e9', Kites: '1fa81' },
      Baby: { Bottles: '1f37c' },
      School: { Backpacks: '1f392' },
    },
  },
  {
    name: 'Electronics',
    emoji: '1f4bb',
    brands: 'electronics',
    groups: {
      Phones: { Smartphones: '1f4f1' },
      Computers: { Laptops: '1f4bb', Desktops: '1f5a5-fe0f', Keyboards: '2328-fe0f', Printers: '1f5a8-fe0f' },
      Cameras: { 'Photo cameras': '1f4f7', Camcorders: '1f4f9' },
      Audio: { Headphones: '1f3a7', Radios: '1f4fb' },
      TV: { Televisions: '1f4fa' },
      Games: { Controllers: '1f3ae' },
    },
  },
  {
    name: 'Home',
    emoji: '1f6cb-fe0f',
    brands: 'home',
    groups: {
      Furniture: { Sofas: '1f6cb-fe0f', Chairs: '1fa91', Beds: '1f6cf-fe0f' },
      Decor: { Clocks: '1f570-fe0f', Paintings: '1f5bc-fe0f', Mirrors: '1fa9e', Plants: '1fab4' },
      Kitchen: { Teapots: '1fad6' },
    },
  },
  {
    name: 'Sports',
    emoji: '1f3c0',
    brands: 'sports',
    groups: {
      'Balls and rackets': { Basketballs: '1f3c0', 'Tennis rackets': '1f3be' },
      Wheels: { Bicycles: '1f6b2', Skateboards: '1f6f9', 'Roller skates': '1f6fc' },
      Outdoor: { Skis: '1f3bf', Tents: '26fa' },
    },
  },
  {
    name: 'Music',
    emoji: '1f3b8',
    brands: 'music',
    groups: {
      Instruments: { Guitars: '1f3b8', Keyboards: '1f3b9', Trumpets: '1f3ba', Violins: '1f3bb', Drums: '1f941' },
    },
  },
  {
    name: 'Media',
    emoji: '1f4da',
    brands: 'media',
    groups: { Books: { 'Book sets': '1f4da' }, Records: { Albums: '1f4bf' }, Games: { 'Board games': '1f3b2' } },
  },
  { name: 'Beauty', emoji: '1f484', brands: 'beauty', groups: { 'Make-up': { Lipsticks: '1f484' } } },
  { name: 'Handmade', emoji: '1f9f6' },
  { name: 'Other', emoji: '1f4e6' },
]

export type Category = {
  id: number
  name: string
  /** 0 at the top. */
  parentId: number
  emoji: string
  /**
   * The department's, the same on all three levels; 0 if it names no brand family.
   */
  brandGroupId: number
  /**
   * A kind has that of its group. Departments have 0, even if groups below them have sizes.
   */
  sizeGroupId: number
}

// Each level adds two digits to its parent's id: Women 1, Shoes 102, Boots 10203.
export const CATEGORIES: Category[] = DEPARTMENTS.flatMap((department, index) => {
  const brandGroupId = BRAND_GROUPS.find(({ family }) => family === department.brands)?.id ?? 0
  const top = {
    id: index + 1,
    name: department.name,
    parentId: 0,
    emoji: department.emoji,
    brandGroupId,
    sizeGroupId: 0,
  }
  const below = Object.entries(department.groups ?? {}).flatMap(([name, kinds], index) => {
    // A group shows the emoji of its first kind, so Women's Shoes take that of Heels. One without
    // kinds would fall back to the department's.
    const [emoji = top.emoji] = Object.values(kinds)
    const sizeGroupId = department.sizeGroupIds?.[name] ?? 0
    // The spread of `top` carries the brand group down, and the kinds below spread `group` in
    // turn, so they also get its size group. What differs has to come after the spread.
    const group = { ...top, id: top.id * 100 + index + 1, parentId: top.id, name, emoji, sizeGroupId }
    return [
      group,
      ...Object.entries(kinds).map(([name, emoji], index) => ({
        ...group,
        id: group.id * 100 + index + 1,
        parentId: group.id,
        name,
        emoji,
      })),
    ]
  })
  return [top, ...below]
}).sort((a, b) => a.id - b.id)

// Parents have the smaller ids, so theirs are there first.
const pathsById = new Map<number, readonly Category[]>()
// `categoryPath` reads the map that this loop is still filling, so the order of CATEGORIES
// matters. A department asks for parent 0 and gets an empty path; Boots end up with 1, 102, 10203.
for (const category of CATEGORIES) pathsById.set(category.id, [...categoryPath(category.parentId), category])

/** From the top down to the category itself; empty for an unknown id. */
export function categoryPath(id: number) {
  return pathsById.get(id) ?? []
}

/**
 * Parent 0 gives the departments, a kind gives an empty list.
 */
export const childCategories = (parentId: number) => CATEGORIES.filter((category) => category.parentId === parentId)

/**
 * Goes by name anywhere on the path: true for the group 501 and its kinds, such as Sofas, 50101,
 * but not for Home itself.
 */
export const isFurniture = (categoryId: number) => categoryPath(categoryId).some(({ name }) => name === 'Furniture')
