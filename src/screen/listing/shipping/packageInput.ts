import type { WeightInput } from '@/core/delivery/weights'

/** In inches; 0 where nothing is given. */
export type Dimensions = { length: number; width: number; height: number }
export type PackageInfo = { weightInput: WeightInput; dimensions: Dimensions }

export const hasPackageDimensions = ({ length, width, height }: Partial<Dimensions>) => !!(length || width || height)

/** The wire's floats bring 10.1 back as 10.100000381; a field holds four decimals at most. */
export function toDimensions({ length = 0, width = 0, height = 0 }: Partial<Dimensions>): Dimensions {
  const tidy = (inches: number) => Number(inches.toFixed(4))
  return { length: tidy(length), width: tidy(width), height: tidy(height) }
}

/** A whole number. Its point stays, so that "1.5" doesn't become 15, and no digit follows it. */
export function parseWeightText(text: string) {
  const [textToDisplay = ''] = /^\d*[.,]?/.exec(text.replace(/^0+(?=\d)/, '')) ?? []
  return { textToDisplay, decimalValue: Number.parseInt(textToDisplay, 10) || 0 }
}

export function validateSizeAttribute(text: string) {
  const [match = ''] = /^\d*\.?\d*/.exec(text.replace(',', '.')) ?? []
  if (match === '0') return { textToDisplay: '', decimalValue: 0 }
  if (match === '.') return { textToDisplay: '0.', decimalValue: 0 }
  return { textToDisplay: match, decimalValue: Number(match) }
}
