/*
 * Makes up gallery items from their index alone, so the same count gives the same items on any
 * run. Names and photos repeat after eleven items, while price, labels, shipping and badge follow
 * cycles of their own, which mixes the combinations. The thunk returns the items in a data set
 * keyed by id, plus one bundle with its detail.
 */
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { localBackendOrigin } from '@/platform/localBackend'
import { api } from '@/schema/api'

const THINGS = [
  ['Film camera with a 50 mm lens', '1f4f7'],
  ['Teapot', '1fad6'],
  ['Summer dress', '1f457'],
  ['Leather boots', '1f462'],
  ['Potted plant', '1fab4'],
  ['Cabin suitcase', '1f9f3'],
  ['Handbag', '1f45c'],
  ['Mantel clock', '1f570-fe0f'],
  ['Electric guitar', '1f3b8'],
  ['Teddy bear', '1f9f8'],
  ['Skateboard', '1f6f9'],
] as const

const { Color } = api.DesignSystem

const label = (text: string, backgroundColor: api.DesignSystem.Color) =>
  new api.ItemDecorationRectangle({ text, textColor: Color.Color_WHITE, backgroundColor })

/**
 * Looked up by index % 10, so items 0, 10 and 20 are on sale, 7 and 17 are sold, and the other
 * remainders find no label.
 */
const LABELS: Record<number, api.ItemDecorationRectangle> = {
  0: label('14% off', Color.Color_PRIMARY_DARK),
  7: label('Sold', Color.Color_DARK_GRAY),
}

export const sampleItemId = (index: number) => `gallery-${index}`
export const SAMPLE_BUNDLE_ID = 'gallery-bundle'

/**
 * Prices run from 900 to 12800 in steps of 100: index 0 gives 900 + 7500 = 8400, and index 2 gives
 * 900 + 14900 % 12000 = 3800.
 */
function sampleItem(index: number, id = sampleItemId(index)) {
  const [name, emoji] = THINGS[index % THINGS.length] ?? THINGS[0]
  const badge = new api.ItemDecorationCircle({ imageUrl: `${localBackendOrigin()}/img/art/badge-authentic.webp` })
  return new api.Item({
    id,
    name,
    price: 900 + ((index * 3700 + 7500) % 12000),
    // Each item has an address of its own, so that the browser loads and decodes every photo.
    photoUrl: `${localBackendOrigin()}/img/photo/${emoji}/plain/${index % THINGS.length}/front.webp?item=${index}`,
    shippingTypeLabel: new api.AttributedString({ string: index % 3 === 2 ? '+ $7.99' : 'Free shipping' }),
    itemDecorationRectangle: LABELS[index % 10],
    itemDecorationCircle: index % 14 === 1 ? badge : undefined,
  })
}

/** Puts made-up items into the store the way an answer of the backend would. */
export const addSampleItems = createAsyncThunk('gallery/addSampleItems', (count: number) => {
  // The bundle is item 5 under its own id, so a count of 3 yields four items.
  const items = [...Array.from({ length: count }, (_, index) => sampleItem(index)), sampleItem(5, SAMPLE_BUNDLE_ID)]
  return {
    dataSet: new api.DataSet({
      items: Object.fromEntries(items.map((item) => [item.id, item])),
      itemDetails: { [SAMPLE_BUNDLE_ID]: new api.ItemDetail({ type: api.ItemType.ITEM_TYPE_BUNDLE }) },
    }),
  }
})
