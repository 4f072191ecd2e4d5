import { api, type Fields } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { collectRecords } from '../items/dataSet.ts'
import type { ItemRow } from '../items/items.ts'

type Contents = api.HomeContents
type ListField = { [Field in keyof Contents]: Contents[Field] extends unknown[] ? Field : never }[keyof Contents]
type SingleField = Exclude<keyof Contents, ListField | 'dataSet' | 'toJSON'>
type Kind = keyof typeof api.HomeComponent.Kind & string

export type Page = ReturnType<typeof startPage>

/** Adds its components to the page, or none when it has nothing to show this viewer. */
export type Section = (page: Page) => void

type Visit = { priceDropsSince?: number }

function startPage(viewer: Viewer, visit: Visit) {
  const records = collectRecords(viewer)
  const contents = new api.HomeContents({ dataSet: records.dataSet })
  const components: api.HomeComponent[] = []

  function place(id: string, kind: Kind, index: number) {
    components.push(new api.HomeComponent({ id, kind: api.HomeComponent.Kind[kind], index }))
  }

  /** A component whose content stands in a list of the contents. */
  function append<Field extends ListField>(id: string, kind: Kind, field: Field, content: Contents[Field][number]) {
    place(id, kind, contents[field].length)
    Object.assign(contents, { [field]: [...contents[field], content] })
  }

  /** A component whose content a page holds only once. */
  function set<Field extends SingleField>(id: string, kind: Kind, field: Field, content: Contents[Field]) {
    place(id, kind, 0)
    contents[field] = content
  }

  /** A rail unless the fields say otherwise; nothing without items. */
  function addItemList(id: string, items: ItemRow[], fields: Fields<api.HomeItemListContent>) {
    if (items.length === 0) return
    const style = api.HomeItemListContent.Style.HORIZONTAL
    append(
      id,
      'ITEM_LIST',
      'itemLists',
      new api.HomeItemListContent({ style, ...fields, itemIds: records.items(items) }),
    )
  }

  return { ...viewer, ...visit, records, contents, components, append, set, addItemList }
}

export function composePage(viewer: Viewer, sections: Section[], visit: Visit = {}) {
  const page = startPage(viewer, visit)
  for (const section of sections) section(page)
  return { layout: new api.HomeLayout({ components: page.components }), contents: page.contents }
}
