import { control, type Feature } from '../frame/routing.ts'

/** The feed that the app's stand-in for the content-card service reads. */
export const contentCardsFeature: Feature = {
  tables: 'CREATE TABLE content_cards (id INTEGER PRIMARY KEY, card JSON NOT NULL);',
  controls: [control('GET /dev/cards', ({ db }) => db.column('SELECT card FROM content_cards ORDER BY id'))],
}
