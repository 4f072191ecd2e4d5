import { randomUUID } from 'node:crypto'
import { existsSync, readFileSync } from 'node:fs'
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import type { Database } from '../frame/database.ts'
import { type Exchange, send } from '../frame/http.ts'
import { fingerprint } from '../frame/signing.ts'
import { SHOTS } from './addresses.ts'
import { isBannerName } from './banners.ts'
import { artFile, emojiFile } from './files.ts'
import { findUpload } from './uploads.ts'

const CACHE = fileURLToPath(new URL('../../.data/pictures/', import.meta.url))
const STUDIO_VERSION = fingerprint(
  ['studio.ts', 'repaint.ts', 'banners.ts', 'drawBanner.ts']
    .map((file) => readFileSync(new URL(file, import.meta.url), 'utf8'))
    .join(),
)

// Loaded with the first picture that isn't cached: the image library would slow every start.
const studio = () => import('./studio.ts')

function findDrawing(path: string): (() => Promise<Buffer>) | undefined {
  const [, kind, name = '', rest = ''] = /^\/img\/(\w+)\/([a-z\d-]+)(.*)\.webp$/.exec(path) ?? []
  if (kind === 'banner' && !rest && isBannerName(name))
    return async () => (await import('./drawBanner.ts')).drawBanner(name)
  if (!existsSync(kind === 'art' ? artFile(name) : emojiFile(name))) return undefined
  if (kind === 'art' && !rest) return async () => (await studio()).drawArt(name)
  if (kind === 'sticker' && !rest) return () => readFile(emojiFile(name))
  if (kind === 'face' && /^\/\d{1,4}$/.test(rest)) {
    return async () => (await studio()).drawFace(name, Number(rest.slice(1)))
  }
  const [, others, sceneLook] = /^((?:\/[a-z\d-]+){1,4})\/(\d{1,4})$/.exec(rest) ?? []
  if (kind === 'scene' && others) {
    const emojis = `${name}${others}`.split('/')
    if (!emojis.every((emoji) => existsSync(emojiFile(emoji)))) return undefined
    return async () => (await studio()).drawScene(emojis, Number(sceneLook))
  }
  const [, paint, look, shotName] = /^\/(?:plain|([\da-f]{6}))\/(\d{1,4})\/(\w+)$/.exec(rest) ?? []
  const shot = SHOTS.find((known) => known === shotName)
  if (kind === 'photo' && shot) return async () => (await studio()).drawPhoto(name, paint, Number(look), shot)
  return undefined
}

async function drawOnce(path: string, draw: () => Promise<Buffer>) {
  const file = `${CACHE}${fingerprint(STUDIO_VERSION + path)}.webp`
  // A few kilobytes: quicker at once than in four steps that each wait for their turn.
  if (existsSync(file)) return readFileSync(file)
  const picture = await draw()
  // Renamed into place, because several backends can share the folder.
  const draft = `${file}.${randomUUID()}`
  await mkdir(CACHE, { recursive: true })
  await writeFile(draft, picture)
  await rename(draft, file)
  return picture
}

const headersFor = (type: string) => ({ 'Content-Type': type, 'Cache-Control': 'public, max-age=86400, immutable' })

export async function servePicture(db: Database, exchange: Exchange) {
  const [, folder, id = ''] = exchange.segments
  const upload = folder === 'upload' ? findUpload(db, id) : undefined
  if (upload) return send(exchange, 200, upload.bytes, headersFor(upload.type))
  const draw = findDrawing(exchange.path)
  if (!draw) return send(exchange, 404)
  send(exchange, 200, await drawOnce(exchange.path, draw), headersFor('image/webp'))
}
