/**
 * Builds the fixed lists of conditions, colors, sizes and brands. `numbered` gives ids by place,
 * from `firstId` up, so an entry put in the middle or taken out changes the ids of those after it.
 * Sizes and brands sit in numbered groups, and a group's id times 100 plus 1 is the id of its
 * first member. The flat SIZES and BRANDS come from these groups.
 */
const numbered = <Entry>(entries: Entry[], firstId = 1) =>
  entries.map((entry, index) => ({ id: firstId + index, ...entry }))

export const CONDITIONS = numbered([
  { name: 'New', description: 'Unused, with tags or in its sealed packaging.' },
  { name: 'Like new', description: 'Hardly used, without signs of wear.' },
  { name: 'Good', description: 'Gently used, with a few small flaws. Works as it should.' },
  { name: 'Fair', description: 'Clearly used, with several flaws. Still works.' },
  { name: 'Poor', description: 'Heavily worn or damaged. Good for repair or parts.' },
])

/**
 * The order of the keys sets the color ids: Black is 1, Gold is 14.
 */
export const COLOR_CODES = {
  Black: '#33323a',
  Gray: '#94959d',
  White: '#eceaee',
  Beige: '#dcc3a0',
  Brown: '#8b5a3e',
  Red: '#dc3545',
  Pink: '#f283b3',
  Orange: '#f08a3c',
  Yellow: '#f2c53d',
  Green: '#4f9f6b',
  Blue: '#3f7fd6',
  Purple: '#8462c8',
  Silver: '#c3c5cc',
  Gold: '#d2a847',
}
export type ColorName = keyof typeof COLOR_CODES
export const COLORS = numbered(Object.entries(COLOR_CODES).map(([name, hexCode]) => ({ name, hexCode })))

/**
 * Women’s shoes are group 2, so their sizes run from 201 to 212. A group has room for 100 sizes:
 * the next would get the first id of the group after it.
 */
export const SIZE_GROUPS = numbered([
  { name: 'Women’s clothing', sizes: 'XS (0–2), S (4–6), M (8–10), L (12–14), XL (16–18), 2XL (20–22)' },
  { name: 'Women’s shoes', sizes: '5, 5.5, 6, 6.5, 7, 7.5, 8, 8.5, 9, 9.5, 10, 11' },
  { name: 'Men’s clothing', sizes: 'XS, S, M, L, XL, 2XL' },
  { name: 'Men’s shoes', sizes: '7, 8, 8.5, 9, 9.5, 10, 10.5, 11, 12, 13' },
]).map(({ sizes, ...group }) => ({
  ...group,
  sizes: numbered(
    sizes.split(', ').map((name) => ({ name })),
    group.id * 100 + 1,
  ),
}))
export const SIZES = SIZE_GROUPS.flatMap(({ sizes }) => sizes)

const BRAND_NAMES = {
  fashion: `Alderwyn, Brisca Lane, Corvelle, Dunmarrow, Elowen Row, Fennwick, Isolde Bay, Junavie, Larkmoor, Maravelle,
    Norrvale, Orla & Thorn, Quillane, Rosmere, Solvane, Tamsworth, Verrane, 7th Wharf`,
  kids: 'Bumblewick, Kiddoro, Pipkin Park, Tottlebee, Wobblewood, Yumbleby',
  electronics: 'Axiora, Halvorn, Ionvale, Kestrion, Lumetra, Nexolin, Pixelund, Voltrane, Xandrix, Zephiro',
  home: 'Amberlund, Cedarholm, Greyhearth, Hyggeby, Oakmarrow, Sundwell, Umberly, Willowmere',
  sports: 'Drifthaven, Fjellrun, Gravelo, Ridgewick, Strydeon, Trailmere, Upwynd',
  music: 'Cadenzo, Embertone, Jovanelli, Melodane, Tessitor',
  media: 'Inkharrow, Foliant Row, Spindlewax',
  beauty: 'Blushmere, Petaluxe, Yselle',
}
export type BrandFamily = keyof typeof BRAND_NAMES

/**
 * The split takes any white space after a comma, because the fashion names go on over a line
 * break.
 */
export const BRAND_GROUPS = numbered(Object.entries(BRAND_NAMES).map(([family, names]) => ({ family, names }))).map(
  ({ names, ...group }) => ({
    ...group,
    brands: numbered(
      names.split(/,\s+/).map((name) => ({ name })),
      group.id * 100 + 1,
    ),
  }),
)
/** The app has a tip of its own for the phones of the brand with this id. */
export const ACCOUNT_LOCK_BRAND = { id: 319, name: 'Solaire' }
/**
 * The extra brand is in no brand group. Electronics, group 3, ends at 310, so 319 stays free until
 * that list has 19 names.
 */
export const BRANDS = [...BRAND_GROUPS.flatMap(({ brands }) => brands), ACCOUNT_LOCK_BRAND].sort((a, b) => a.id - b.id)

/** "" for an id that the list lacks, such as 0 for "no brand". */
export const nameOf = (list: readonly { id: number; name: string }[], id: number) =>
  list.find((entry) => entry.id === id)?.name ?? ''
