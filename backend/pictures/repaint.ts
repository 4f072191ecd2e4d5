const HUE_STEPS = 24
const GRAY_CHROMA = 42

type Pixel = { at: number; hue: number; chroma: number; light: number }

function readPixels(rgba: Buffer) {
  const pixels: Pixel[] = []
  for (let at = 0; at < rgba.length; at += 4) {
    if (rgba[at + 3] === 0) continue
    const red = rgba[at] ?? 0
    const green = rgba[at + 1] ?? 0
    const blue = rgba[at + 2] ?? 0
    const hue = (Math.atan2(Math.sqrt(3) * (green - blue), 2 * red - green - blue) * 180) / Math.PI
    const chroma = Math.max(red, green, blue) - Math.min(red, green, blue)
    pixels.push({ at, hue: (hue + 360) % 360, chroma, light: 0.3 * red + 0.55 * green + 0.15 * blue })
  }
  return pixels
}

const ramp = (value: number, from: number, to: number) => Math.min(1, Math.max(0, (value - from) / (to - from)))

/** How much of each pixel belongs to the thing's main color, from 0 to 1. */
function mainColorShare(pixels: Pixel[]): (pixel: Pixel) => number {
  const colored = pixels.filter(({ chroma }) => chroma > GRAY_CHROMA)
  if (colored.length < pixels.length * 0.4) return ({ chroma }) => ramp(chroma, 90, 60)

  const steps = Map.groupBy(colored, ({ hue }) => Math.floor((hue / 360) * HUE_STEPS))
  const [[step] = [0]] = [...steps].sort((a, b) => b[1].length - a[1].length)
  const mainHue = ((step + 0.5) * 360) / HUE_STEPS
  return ({ hue, chroma }) => ramp(180 - Math.abs(Math.abs(hue - mainHue) - 180), 74, 48) * ramp(chroma, 2, 30)
}

/** Paints over the main color of RGBA pixels, in place. Shading and trimmings of other colors stay. */
export function repaint(rgba: Buffer, hex: string) {
  const pixels = readPixels(rgba)
  const shareOf = mainColorShare(pixels)
  const shares = pixels.map(shareOf)
  const area = shares.reduce((sum, share) => sum + share, 0)
  const meanLight = pixels.reduce((sum, { light }, index) => sum + light * (shares[index] ?? 0), 0) / (area || 1)
  const paint = Buffer.from(hex, 'hex')

  for (const [index, { at, light }] of pixels.entries()) {
    for (let channel = 0; channel < 3; channel++) {
      const old = rgba[at + channel] ?? 0
      const painted = Math.min(255, Math.max(0, (paint[channel] ?? 0) + (light - meanLight) * 0.9))
      rgba[at + channel] = old + (painted - old) * (shares[index] ?? 0)
    }
  }
}
