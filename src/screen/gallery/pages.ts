/*
 * Holds the table of gallery pages and the lookup from slug to page. The title is the single
 * source for a page's name, row key and address: `slugOf` derives the slug, and `findPage` derives
 * it again for each entry to compare. The list screen, the page screen, the stack's header and the
 * start link all rely on this pair, so a new page needs only an entry here.
 */
import type { ComponentType } from 'react'
import { AvatarsPage } from './pages/AvatarsPage'
import { BrandsPage } from './pages/BrandsPage'
import { BulkActionsPage } from './pages/BulkActionsPage'
import { BulkContextPage } from './pages/BulkContextPage'
import { ButtonsPage } from './pages/ButtonsPage'
import { ChipsPage } from './pages/ChipsPage'
import { DecorationsPage } from './pages/DecorationsPage'
import { DialogsPage } from './pages/DialogsPage'
import { FieldsPage } from './pages/FieldsPage'
import { IconsPage } from './pages/IconsPage'
import { InputsPage } from './pages/InputsPage'
import { ItemGridPage } from './pages/ItemGridPage'
import { ItemTilesPage } from './pages/ItemTilesPage'
import { LayoutPage } from './pages/LayoutPage'
import { MenusPage } from './pages/MenusPage'
import { MoneyPage } from './pages/MoneyPage'
import { OutsideServicesPage } from './pages/OutsideServicesPage'
import { RowsPage } from './pages/RowsPage'
import { ScreenPartsPage } from './pages/ScreenPartsPage'
import { SelectionPage } from './pages/SelectionPage'
import { SheetsPage } from './pages/SheetsPage'
import { SmallControlsPage } from './pages/SmallControlsPage'
import { StatesPage } from './pages/StatesPage'
import { TextPage } from './pages/TextPage'
import { ToastsPage } from './pages/ToastsPage'

type GalleryPage = {
  /** Also its address: "Text inputs" is /gallery/text-inputs. */
  title: string
  /**
   * Rendered without props, so a page must get its data from hooks or its own constants.
   */
  Page: ComponentType
  /** The page fills the screen and brings its own list; all others stand in a scroll view. */
  scrollsItself?: boolean
}

/**
 * The order here is the order of the rows on the gallery's list. Titles must differ not only as
 * text but also as slugs, since two titles that differ only in case or punctuation would share an
 * address.
 */
export const pages: GalleryPage[] = [
  { title: 'Text and colors', Page: TextPage },
  { title: 'Icons', Page: IconsPage },
  { title: 'Layout and images', Page: LayoutPage },
  { title: 'Buttons', Page: ButtonsPage },
  { title: 'Chips and badges', Page: ChipsPage },
  { title: 'List rows', Page: RowsPage },
  { title: 'Text inputs', Page: InputsPage },
  { title: 'Form fields', Page: FieldsPage },
  { title: 'Money', Page: MoneyPage },
  { title: 'Selection controls', Page: SelectionPage },
  { title: 'Sheets', Page: SheetsPage },
  { title: 'Brand selector', Page: BrandsPage, scrollsItself: true },
  { title: 'Bulk actions', Page: BulkActionsPage, scrollsItself: true },
  { title: 'Bulk selection', Page: BulkContextPage },
  { title: 'Screen parts', Page: ScreenPartsPage },
  { title: 'Decorations', Page: DecorationsPage },
  { title: 'Small controls', Page: SmallControlsPage },
  { title: 'Toasts', Page: ToastsPage },
  { title: 'Menus and banners', Page: MenusPage },
  { title: 'Item tiles', Page: ItemTilesPage },
  { title: 'Item grid', Page: ItemGridPage, scrollsItself: true },
  { title: 'Avatars and small tiles', Page: AvatarsPage },
  { title: 'Dialogs', Page: DialogsPage },
  { title: 'Loading, empty, failed', Page: StatesPage },
  { title: 'Outside services', Page: OutsideServicesPage },
]

/**
 * Each run of characters other than ASCII letters, digits and underscores becomes one hyphen:
 * "Loading, empty, failed" gives `loading-empty-failed`, with the comma and space merged. A title
 * that ended in punctuation would get a trailing hyphen.
 */
export const slugOf = (title: string) => title.toLowerCase().replace(/\W+/g, '-')

/**
 * Returns the first match, or `undefined` for an unknown or missing slug, which callers have to
 * handle. The comparison is exact, so `Text-Inputs` finds nothing.
 */
export const findPage = (slug: string | undefined) => pages.find(({ title }) => slugOf(title) === slug)
