import type { Database } from '../frame/database.ts'
import { DAY, HOUR, now } from '../frame/time.ts'
import { art, banner } from '../pictures/addresses.ts'
import { BANNERS, type BannerName } from '../pictures/banners.ts'

/** `image` and `url` are paths. */
export type Card = {
  type: 'Banner' | 'Classic'
  title: string
  cardDescription?: string
  image: string
  url: string
  viewed: boolean
  extras: Record<string, string>
}

const BANNER_PLACES: [placement: string, name: BannerName, url: string][] = [
  ['app_buy_home', 'cameras', '/search/?keyword=camera'],
  ['app_sell_home', 'invite', '/referrals'],
  ['app_cart', 'coupons', '/coupons'],
  ['app_login', 'welcome', '/help/'],
]

const NOTIFICATIONS: [title: string, body: string, drawing: string, url: string][] = [
  ['Stay safe on Vendaro', 'Keep chats and payments in the app, and we have you covered.', 'spot-shield', '/help/'],
  [
    'Furniture, delivered',
    'Local drivers now bring sofas and chairs to your door.',
    'spot-armchair',
    '/search/?keyword=sofa',
  ],
  ['Boots are back', 'Good pairs go fast in winter. See what is new.', 'spot-thumb', '/search/?keyword=boots'],
  ['Ship it in minutes', 'Print a label, or just show a code at the counter.', 'spot-parcel', '/help/'],
  ['Clear a shelf this weekend', 'Most things take two minutes to list.', 'spot-truck', '/sell'],
  ['Bring a friend', 'You both get a reward with their first order.', 'spot-thumb', '/referrals'],
  ['Have you checked your coupons?', 'Some only last a few days.', 'spot-parcel', '/coupons'],
  ['Choose what we tell you', 'You decide which news reach your phone.', 'spot-shield', '/notification-settings'],
]

const NEW_NOTIFICATIONS = 2

export function seedCards(db: Database) {
  const cards: Card[] = [
    ...BANNER_PLACES.map(([placement, name, url]) => ({
      type: 'Banner' as const,
      title: BANNERS[name].title,
      cardDescription: BANNERS[name].line,
      image: banner(name),
      url,
      extras: { placement },
      viewed: true,
    })),
    ...NOTIFICATIONS.map(([title, cardDescription, drawing, url], position) => ({
      type: 'Classic' as const,
      title,
      cardDescription,
      image: art(drawing),
      url,
      extras: { pinned: String(position === 0) },
      viewed: position >= NEW_NOTIFICATIONS,
    })),
  ]
  for (const [age, card] of cards.entries()) {
    db.insert('content_cards', {
      created: now() - (card.type === 'Banner' ? cards.length + age : age - BANNER_PLACES.length) * DAY - HOUR,
      card,
    })
  }
}
