/*
 * Holds the paper sizes that a label can be printed on, and reads which of them a user prefers.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'

const { ShippingLabelPaperSize_LETTER: LETTER, ShippingLabelPaperSize_A6: A6 } = api.ShippingLabelPaperSize

export const PAPER_SIZES = [
  { paperSize: A6, title: '4 × 6 inches', description: 'For label printers' },
  { paperSize: LETTER, title: '8.5 × 11 inches', description: 'For home printers' },
]

/**
 * Whatever isn't `LETTER` reads as `A6`, so the answer is one of the two in any case.
 */
export const paperSizeOf = (db: Database, userId: number): api.ShippingLabelPaperSize =>
  db.number('SELECT paperSize FROM label_preferences WHERE userId = ?', userId) === LETTER ? LETTER : A6

export const paperSizeOptionsOf = (db: Database, userId: number) =>
  PAPER_SIZES.map(
    (size) => new api.ShippingLabelPaperSizeOption({ ...size, isDefault: size.paperSize === paperSizeOf(db, userId) }),
  )
