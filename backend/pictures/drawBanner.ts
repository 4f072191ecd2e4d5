import sharp from 'sharp'
import { BANNERS, type BannerName } from './banners.ts'
import { emojiFile } from './files.ts'
import { lettering } from './lettering.ts'

// The app shows the middle of the strip, 60 points high: a phone a quarter of it, a wide window all.
const WIDTH = 4320
const HEIGHT = 180
const EMOJI = 120
const GAP = 36

export async function drawBanner(name: BannerName) {
  const { title, line, emoji, ground } = BANNERS[name]
  const heading = await lettering(title, '600SemiBold', 48, '#222222')
  const below = await lettering(line, '400Regular', 39, '#555555')
  const left = Math.round((WIDTH - EMOJI - GAP - Math.max(heading.info.width, below.info.width)) / 2)
  return sharp({ create: { width: WIDTH, height: HEIGHT, channels: 3, background: ground } })
    .composite([
      { input: await sharp(emojiFile(emoji)).resize(EMOJI).toBuffer(), left, top: (HEIGHT - EMOJI) / 2 },
      { input: heading.data, left: left + EMOJI + GAP, top: 40 },
      { input: below.data, left: left + EMOJI + GAP, top: 104 },
    ])
    .webp({ quality: 92, smartSubsample: true })
    .toBuffer()
}
