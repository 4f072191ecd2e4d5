import sharp from 'sharp'
import { fontFile } from './files.ts'

/** One line in the app's font, on a clear ground. */
export function lettering(text: string, weight: '400Regular' | '600SemiBold', size: number, color: string) {
  const font = `Figtree ${weight === '600SemiBold' ? 'Semi-Bold ' : ''}${size}`
  // The library reads markup, and the text can be a user's name.
  const plain = text.replace(/\p{Cc}/gu, ' ').replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`)
  return sharp({
    text: { text: `<span foreground="${color}">${plain}</span>`, font, fontfile: fontFile(weight), rgba: true },
  })
    .png()
    .toBuffer({ resolveWithObject: true })
}
