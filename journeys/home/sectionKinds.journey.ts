/*
 * Visits every section of the pages listed below, on a phone and on a desktop, and takes a
 * screenshot of each. The table holds the user, the way to the page and the texts to stop at; the
 * loops at the end turn every pair of size and page into one journey. Stops are reached by
 * scrolling down, so their order has to follow the page.
 */
import { expect } from 'vitest'
import { type App, DESKTOP, PHONE } from '../support/app.ts'
import { scrollUntil } from '../support/composedPages.ts'
import { journey } from '../support/journey.ts'
import { bottomTab } from '../support/navigation.ts'
import { tilesOf } from '../support/tiles.ts'

/** From top to bottom: a name for the screenshot, and a text that only a drawn section shows. */
type Stops = Record<string, string | RegExp>
/**
 * Without a path the app opens at its default place, and `isSellTab` then leads on to Sell.
 * `endsInGrid` takes effect only at a stop named `title`.
 */
type Page = { email: string; path?: string; isSellTab?: boolean; stops: Stops; endsInGrid?: boolean }

const PAGES: Record<string, Page> = {
  'for-you': {
    email: 'ana@example.com',
    stops: {
      'single-tile': /^See all \d+ finds$/,
      'item-list': 'Picked for you',
      cards: /^Expires in /,
      favorites: 'Your likes',
      pills: 'Shop by category',
      brands: 'Popular brands',
      hashtags: 'Trending hashtags',
      'item-grid': 'New arrivals',
      'top-search': 'Top searches',
      'standard-tiles': 'Furniture, delivered',
      'buyer-protection': 'Buyer protection',
    },
  },
  seller: {
    email: 'ben@example.com',
    isSellTab: true,
    endsInGrid: true,
    stops: {
      balance: /earned so far$/,
      'your-listings': 'Your listings',
      'item-groups': 'Wanted right now',
      'cta-text': /Open your drafts$/,
      'brands-in-demand': 'Brands that sell fast',
      tips: 'Take better photos',
      'average-prices': 'What things sell for',
      'decorated-cta': 'Too big to ship?',
      'seller-protection': 'Seller protection',
      title: 'Have one of these at home?',
    },
  },
  'unchecked-seller': { email: 'ana@example.com', isSellTab: true, stops: { notice: 'Open the tax center' } },
  newcomer: {
    email: 'new@example.com',
    isSellTab: true,
    stops: {
      image: 'Turn spare things into cash',
      steps: /^Take a few photos/,
      progress: '$0.00 of $100.00',
      templates: /^About \$[\d,.]+ in all$/,
      'extended-tiles': 'How to list',
      reviews: 'What buyers say',
      faq: 'Who pays for shipping?',
    },
  },
  featured: {
    email: 'ana@example.com',
    path: '/featured/fresh-nest',
    endsInGrid: true,
    stops: {
      banner: /^Furniture and small things/,
      rail: 'Most liked',
      curated: 'Shop by category',
      keywords: 'Search ideas',
      pickups: 'Start with one corner.',
      title: 'All finds',
    },
  },
  news: { email: 'ana@example.com', path: '/news/1', stops: { article: 'Furniture now comes to your door' } },
}

/**
 * Waits for the pictures that can be seen. One that is hidden or has no source would keep a width
 * of zero and must not block the wait.
 */
const picturesHaveLoaded = ({ page }: App) =>
  page.waitForFunction(
    `[...document.images].every((image) => image.naturalWidth > 0 || !image.src || !image.checkVisibility())`,
  )

for (const [size, viewport] of Object.entries({ phone: PHONE, desktop: DESKTOP })) {
  for (const [name, { email, path, isSellTab, stops, endsInGrid }] of Object.entries(PAGES)) {
    journey(
      `every section of the page "${name}" is drawn on a ${size}`,
      async (app) => {
        // This runs before the app's own scripts, so the tooltip counts as viewed and does not
        // cover a section.
        await app.page.addInitScript("localStorage.homeTooltipHasBeenViewed = 'true'")
        await app.openAs(email, path)
        if (isSellTab) await bottomTab(app, 'Sell').click()

        // Object keys that are not whole numbers keep the order in which they were written, so the
        // stops run from top to bottom. The position pads to two digits: the third stop of "news",
        // if it had one, would be 02.
        for (const [position, [section, text]] of Object.entries(stops).entries()) {
          const mark = app.page.getByText(text, { exact: true }).filter({ visible: true }).first()
          // The first text is waited for in place, because scrolling should not begin before the
          // page has content.
          if (position === 0) await mark.waitFor()
          await scrollUntil(app, () => mark.isVisible())
          await mark.evaluate((element) => element.scrollIntoView({ block: 'center', inline: 'nearest' }))
          // The title stands above the grid, so it can be visible while the tiles are still to
          // come.
          if (endsInGrid && section === 'title') await tilesOf(app, 'endless').first().waitFor()
          await picturesHaveLoaded(app)
          await app.screenshot(`sections/${size}/${name}-${String(position).padStart(2, '0')}-${section}`)
        }
        // Checked after the last stop, so an error logged while any of the sections was drawn
        // fails the journey.
        expect(app.consoleLines.filter((line) => line.startsWith('error'))).toEqual([])
      },
      { viewport },
    )
  }
}
