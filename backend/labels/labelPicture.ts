/*
 * Draws the two pictures that a seller can be given for a parcel: the postage label and the QR
 * code that stands in for it at the counter. Both functions work the same way: they create a
 * bitmap, fill boxes and write text at positions counted in dots, and return the page as a PNG.
 * Neither reads or stores anything, so the picture depends on the arguments alone.
 */
import { api } from '../../src/schema/api.ts'
import type { AddressRow } from '../places/addresses.ts'
import { createBitmap } from './bitmap.ts'
import { barWidths, QR_SIZE, qrModules } from './codes.ts'

const { SHIPPO_USPS, UPS } = api.ShippingCarrierID
const { STANDARD, MEDIA_MAIL } = api.ShippingHandlingType

// At 200 dots an inch.
const [WIDTH, HEIGHT] = [800, 1200]
const [SHEET_WIDTH, SHEET_HEIGHT] = [1700, 2200]
const MARGIN = 48
const LINE = 6

/** The carrier prints the label at the counter, from a QR code. */
export const isPrintFree = (known: api.ShippingClass | undefined) =>
  (known?.shippingCarrierID === UPS && known.handlingType === STANDARD) ||
  (known?.shippingCarrierID === SHIPPO_USPS && [STANDARD, MEDIA_MAIL].includes(known.handlingType))

/**
 * An empty second address line is dropped here, so that the address closes up instead of leaving a
 * gap.
 */
const linesOf = ({ firstName, familyName, address1, address2, city, state, zipCode }: AddressRow) =>
  [`${firstName} ${familyName}`, address1, address2, `${city}, ${state} ${zipCode}`].filter(Boolean)

type Label = { shippingClass: api.ShippingClass; from: AddressRow; to: AddressRow; trackingNumber: string }

/** Four by six inches; `onSheet` puts it into the corner of a letter-size page. */
export function drawLabel({ shippingClass, from, to, trackingNumber }: Label, onSheet: boolean) {
  const page = onSheet ? createBitmap(SHEET_WIDTH, SHEET_HEIGHT) : createBitmap(WIDTH, HEIGHT)
  const corner = onSheet ? 100 : 0
  // `box` and `write` add the corner, so the positions below are the label's own on either page.
  const box = (x: number, y: number, across: number, down: number) => page.box(corner + x, corner + y, across, down)
  const write = (text: string, y: number, scale: number) =>
    page.write(text, corner + MARGIN, corner + y, scale, WIDTH - 2 * MARGIN)

  for (const y of [0, 190, 420, 780, HEIGHT - LINE]) box(0, y, WIDTH, LINE)
  for (const x of [0, WIDTH - LINE]) box(x, 0, LINE, HEIGHT)
  write(shippingClass.name, 48, 8)
  write(`${shippingClass.description} - postage paid`, 132, 3)
  // The heading is row 0, so a fourth address line starts at 226 + 4 * 34 = 362, still above the
  // rule at 420.
  for (const [row, line] of ['From:', ...linesOf(from)].entries()) write(line, 226 + row * 34, 3)
  write('Ship to:', 460, 3)
  for (const [row, line] of linesOf(to).entries()) write(line, 510 + row * 60, 5)
  write('Tracking number', 820, 3)

  // Bars and gaps take turns, a bar first, and a unit is four dots wide. Widths of 150 units make
  // 600 dots, so the bars start at (800 - 600) / 2 = 100.
  const widths = barWidths(trackingNumber).map((width) => width * 4)
  let x = Math.round((WIDTH - widths.reduce((sum, width) => sum + width, 0)) / 2)
  for (const [index, width] of widths.entries()) {
    if (index % 2 === 0) box(x, 870, width, 200)
    x += width
  }
  write(trackingNumber.replace(/.{4}/g, '$& '), 1105, 5)
  return page.toPng()
}

export function drawQrCode(trackingNumber: string) {
  const [dot, quiet] = [24, 4]
  const side = (QR_SIZE + 2 * quiet) * dot
  const page = createBitmap(side, side)
  // The modules come row by row: the one at index `QR_SIZE` is column 0 of row 1, and lands at x =
  // 4 * 24 = 96, y = 5 * 24 = 120.
  for (const [at, isDark] of qrModules(trackingNumber).entries()) {
    if (isDark) page.box((quiet + (at % QR_SIZE)) * dot, (quiet + Math.floor(at / QR_SIZE)) * dot, dot, dot)
  }
  return page.toPng()
}
