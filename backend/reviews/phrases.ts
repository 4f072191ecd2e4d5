/*
 * Holds the ready-made phrases for rating a buyer or a seller and turns them into messages. Which
 * set is offered depends on the side that is rated and on the stars: four or five bring praise,
 * fewer bring blame.
 */
import { api } from '../../src/schema/api.ts'
import type { Side } from '../orders/orders.ts'

/** From four stars on. */
export const PRAISE_FROM = 4

/** By the side that is rated. */
const PHRASES: Record<Side, Record<'praise' | 'blame', Record<number, string>>> = {
  seller: {
    praise: { 1: 'Just as described', 2: 'Fast shipping', 3: 'Well packed', 4: 'Friendly and quick' },
    blame: { 11: 'Not as described', 12: 'Slow shipping', 13: 'Poorly packed', 14: 'Hard to reach' },
  },
  buyer: {
    praise: { 21: 'Easy to deal with', 22: 'Rated quickly' },
    blame: { 31: 'Hard to reach', 32: 'Slow to rate' },
  },
}

const toMessages = (phrases: Record<number, string>) =>
  Object.entries(phrases).map(([id, message]) => new api.ReviewFeedbackMessage({ id: Number(id), message }))

export const phrasesFor = (side: Side, stars: number) =>
  toMessages(PHRASES[side][stars >= PRAISE_FROM ? 'praise' : 'blame'])

/**
 * Both sides are merged by id, so an id used for both would lose one of its phrases.
 */
export const allPhrases = (kind: 'praise' | 'blame') => toMessages({ ...PHRASES.seller[kind], ...PHRASES.buyer[kind] })
