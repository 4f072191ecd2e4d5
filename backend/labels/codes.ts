// The two codes that carry a tracking number's digits.

const WIDE_BARS = ['00110', '10001', '01001', '11000', '00101', '10100', '01100', '00011', '10010', '01010']

/** Interleaved 2 of 5, for an even number of digits: the widths of bar, gap, bar and so on. */
export function barWidths(digits: string) {
  const widthsOf = (digit = '0') => [...(WIDE_BARS[Number(digit)] ?? '')].map((wide) => (wide === '1' ? 3 : 1))
  const pairs = (digits.match(/../g) ?? []).flatMap(([bars, gaps]) =>
    widthsOf(bars).flatMap((bar, at) => [bar, widthsOf(gaps)[at] ?? 1]),
  )
  return [1, 1, 1, 1, ...pairs, 3, 1, 1]
}

export const QR_SIZE = 21
const DATA_BYTES = 19
// Of the smallest code with the lowest error correction: the divisor of its check bytes, and its format with mask 0.
const DIVISOR = [127, 122, 154, 164, 11, 68, 117]
const FORMAT = 0x77c4

function multiply(a: number, b: number) {
  let product = 0
  for (let bit = 7; bit >= 0; bit--) product = (product << 1) ^ ((product >> 7) * 0x11d) ^ (((b >> bit) & 1) * a)
  return product
}

function qrBits(digits: string) {
  const binary = (value: number, length: number) => value.toString(2).padStart(length, '0')
  const groups = (digits.match(/.{1,3}/g) ?? []).map((group) => binary(Number(group), group.length * 3 + 1))
  const content = `0001${binary(digits.length, 10)}${groups.join('')}0000`
  const data = (content.match(/.{1,8}/g) ?? []).map((byte) => Number.parseInt(byte.padEnd(8, '0'), 2))
  for (let pad = 0; data.length < DATA_BYTES; pad++) data.push(pad % 2 === 0 ? 0xec : 0x11)
  const check = data.reduce(
    ([first = 0, ...rest], byte) => DIVISOR.map((factor, at) => (rest[at] ?? 0) ^ multiply(factor, byte ^ first)),
    DIVISOR.map(() => 0),
  )
  return [...data, ...check].flatMap((byte) => [...binary(byte, 8)].map((bit) => bit === '1'))
}

/** Whether each module of a QR code of up to 40 digits is dark, row by row. */
export function qrModules(digits: string) {
  const modules = new Array<boolean | undefined>(QR_SIZE * QR_SIZE).fill(undefined)
  const set = (x: number, y: number, isDark: boolean) => {
    if (Math.min(x, y) >= 0 && Math.max(x, y) < QR_SIZE) modules[y * QR_SIZE + x] = isDark
  }
  for (let at = 0; at < QR_SIZE; at++) {
    set(at, 6, at % 2 === 0)
    set(6, at, at % 2 === 0)
  }
  for (const [x, y] of [
    [3, 3],
    [17, 3],
    [3, 17],
  ] as const) {
    for (let cell = 0; cell < 81; cell++) {
      const [dx, dy] = [(cell % 9) - 4, Math.floor(cell / 9) - 4]
      set(x + dx, y + dy, ![2, 4].includes(Math.max(Math.abs(dx), Math.abs(dy))))
    }
  }
  for (let bit = 0; bit < 15; bit++) {
    const isDark = ((FORMAT >> bit) & 1) === 1
    if (bit < 8) {
      set(8, bit < 6 ? bit : bit + 1, isDark)
      set(QR_SIZE - 1 - bit, 8, isDark)
    } else {
      set(bit === 8 ? 7 : 14 - bit, 8, isDark)
      set(8, QR_SIZE - 15 + bit, isDark)
    }
  }
  set(8, QR_SIZE - 8, true)

  // Up and down in pairs of columns, from the right, past the timing column.
  const bits = qrBits(digits)
  for (const [turn, right] of [20, 18, 16, 14, 12, 10, 8, 5, 3, 1].entries()) {
    for (let step = 0; step < 2 * QR_SIZE; step++) {
      const [x, row] = [right - (step % 2), Math.floor(step / 2)]
      const y = turn % 2 === 0 ? QR_SIZE - 1 - row : row
      if (modules[y * QR_SIZE + x] === undefined) set(x, y, bits.shift() !== ((x + y) % 2 === 0))
    }
  }
  return modules
}
