import { control, type Feature } from '../frame/routing.ts'
import { type Card, seedCards } from './sampleCards.ts'

/** The feed that the app's stand-in for the content-card service reads. */
export const contentCardsFeature: Feature = {
  tables: 'CREATE TABLE content_cards (id INTEGER PRIMARY KEY, created TIME NOT NULL, card JSON NOT NULL);',
  seed: seedCards,
  controls: [
    control('GET /dev/cards', ({ db, url }) =>
      db
        .all<{ id: number; created: number; card: Card }>('SELECT * FROM content_cards ORDER BY id')
        .map(({ id, created, card }) => ({
          ...card,
          id: String(id),
          created,
          image: url(card.image),
          url: url(card.url),
        })),
    ),
  ],
}
