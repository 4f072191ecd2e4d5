import sharp, { type OverlayOptions } from 'sharp'
import { cycle } from '../frame/dice.ts'
import { SCENE_SIZE, type Shot } from './addresses.ts'
import { artFile, emojiFile } from './files.ts'
import { repaint } from './repaint.ts'

// One size for tile and item page: the page then opens with the picture that the tile has loaded.
const SIZE = 512
const FACE_SIZE = 192
const ART_WIDTH = 360

const BACKDROPS = ['#dfebf4', '#f6ead6', '#f9e3e1', '#e2eee0', '#e7e2f4', '#efe6dc', '#dcefec', '#e7e8ec', '#fbeecb']
const SCALES = [0.66, 0.6, 0.7, 0.63, 0.68]
const PROPS: Partial<Record<Shot, string>> = { box: '1f4e6', tag: '1f3f7-fe0f', ruler: '1f4cf' }

type Placing = { paint?: string; isMirrored?: boolean; scale: number; centerX: number; floorY?: number }

/** The thing cut to its outline, and where it stands. Places are fractions of the picture's height. */
async function place(emoji: string, { paint, isMirrored, scale, centerX, floorY }: Placing) {
  const source = await sharp(emojiFile(emoji)).trim().ensureAlpha().raw().toBuffer({ resolveWithObject: true })
  if (paint) repaint(source.data, paint)
  const side = Math.round(SIZE * scale)
  const { data, info } = await sharp(source.data, { raw: { ...source.info, premultiplied: false } })
    .flop(isMirrored ?? false)
    .resize(side, side, { fit: 'inside' })
    .raw()
    .toBuffer({ resolveWithObject: true })
  const { width, height } = info
  const bottom = floorY ? SIZE * floorY : SIZE * 0.53 + Math.max(height / 2, SIZE * 0.17)
  const [left, top] = [Math.round(SIZE * centerX - width / 2), Math.round(bottom - height)]
  const layer: OverlayOptions = { input: data, raw: { width, height, channels: 4 }, left, top }
  const shadow = `<ellipse cx="${SIZE * centerX + 6}" cy="${bottom - 2}" rx="${width * 0.62}" ry="${side * 0.09}" fill="url(#shadow)"/>`
  return { layer, shadow }
}

function backdrop(color: string, shadows: string[], width = SIZE) {
  return Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${SIZE}">
    <radialGradient id="light" cx=".35" cy=".25" r=".7">
      <stop stop-color="#fff" stop-opacity=".5"/><stop offset="1" stop-color="#fff" stop-opacity="0"/>
    </radialGradient>
    <linearGradient id="floor" x2="0" y2="1">
      <stop offset=".56" stop-color="#403030" stop-opacity="0"/><stop offset=".66" stop-color="#403030" stop-opacity=".08"/>
      <stop offset=".76" stop-color="#403030" stop-opacity=".04"/><stop offset="1" stop-color="#403030" stop-opacity=".08"/>
    </linearGradient>
    <radialGradient id="shadow">
      <stop stop-color="#282030" stop-opacity=".36"/><stop offset=".5" stop-color="#282030" stop-opacity=".2"/>
      <stop offset=".8" stop-color="#282030" stop-opacity=".05"/><stop offset="1" stop-color="#282030" stop-opacity="0"/>
    </radialGradient>
    ${[color, 'url(#light)', 'url(#floor)'].map((fill) => `<rect width="100%" height="100%" fill="${fill}"/>`).join('')}
    ${shadows.join('')}
  </svg>`)
}

function arrange(emoji: string, paint: string | undefined, look: number, shot: Shot) {
  const isMirrored = (look % 4 === 3) !== (shot === 'side')
  const thing = { paint, isMirrored, scale: shot === 'close' ? 0.82 : cycle(SCALES, look), centerX: 0.5 }
  const prop = PROPS[shot]
  if (!prop) return [place(emoji, thing)]
  return [
    place(emoji, { ...thing, scale: 0.56, centerX: 0.41, floorY: 0.77 }),
    place(prop, { scale: 0.3, centerX: 0.73, floorY: 0.86 }),
  ]
}

export const drawPhoto = (emoji: string, paint: string | undefined, look: number, shot: Shot) =>
  shoot(arrange(emoji, paint, look, shot), look, SIZE)

export function drawScene(emojis: string[], look: number) {
  const room = SCENE_SIZE.width / SIZE / (emojis.length + 0.3)
  const scale = Math.min(0.6, room * 0.92)
  const things = emojis.map((emoji, at) =>
    place(emoji, { scale, centerX: room * (at + 0.65), floorY: 0.52 + scale / 2 }),
  )
  return shoot(things, look, SCENE_SIZE.width)
}

async function shoot(placings: ReturnType<typeof place>[], look: number, width: number) {
  const things = await Promise.all(placings)
  const shadows = things.map(({ shadow }) => shadow)
  return sharp(backdrop(cycle(BACKDROPS, look), shadows, width))
    .composite(things.map(({ layer }) => layer))
    .removeAlpha()
    .webp({ quality: 90, effort: 2, smartSubsample: true })
    .toBuffer()
}

export function drawFace(emoji: string, look: number) {
  const margin = FACE_SIZE / 6
  const background = cycle(BACKDROPS, look)
  return sharp(emojiFile(emoji))
    .resize(FACE_SIZE - 2 * margin)
    .flatten({ background })
    .extend({ top: margin, bottom: margin, left: margin, right: margin, background })
    .webp({ quality: 90 })
    .toBuffer()
}

export const drawArt = (name: string) => sharp(artFile(name)).resize(ART_WIDTH).webp({ lossless: true }).toBuffer()
