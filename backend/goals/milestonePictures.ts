import sharp from 'sharp'
import { api } from '../../src/schema/api.ts'
import { counted } from '../frame/texts.ts'
import { DAY, now } from '../frame/time.ts'
import type { OrderRow } from '../orders/orders.ts'
import { emojiFile } from '../pictures/files.ts'
import { lettering } from '../pictures/lettering.ts'

const { Kind } = api.UserShareImage

const SIDE = 1080
const EMOJI = 256

const LOOKS = [
  { kind: Kind.Kind_SALES_COUNT, emoji: '1f389', ground: '#5356EE', ink: '#FFFFFF' },
  { kind: Kind.Kind_SALES_COUNT_AND_EARNINGS, emoji: '1f4b0', ground: '#252B60', ink: '#FFFFFF', withEarnings: true },
  { kind: Kind.Kind_SALES_COUNT_PAST_YEAR, emoji: '1f4e6', ground: '#F2F3FE', ink: '#252B60', isPastYear: true },
  {
    kind: Kind.Kind_SALES_COUNT_AND_EARNINGS_PAST_YEAR,
    emoji: '1f3c6',
    ground: '#87A7FF',
    ink: '#252B60',
    withEarnings: true,
    isPastYear: true,
  },
]

async function draw(look: (typeof LOOKS)[number], name: string, sales: OrderRow[]) {
  const earned = Math.floor(sales.reduce((sum, { earnings }) => sum + earnings, 0) / 100)
  const count = counted(sales.length, 'sale')
  const period = look.isPastYear ? 'in the past year' : 'so far'
  const figure = look.withEarnings ? `$${earned.toLocaleString('en-US')} earned` : count
  const detail = look.withEarnings ? `with ${count} ${period}` : period

  async function line(text: string, top: number, ...face: [weight: '400Regular' | '600SemiBold', size: number]) {
    const { data, info } = await sharp((await lettering(text, ...face, look.ink)).data)
      .resize({ width: SIDE - 120, withoutEnlargement: true })
      .toBuffer({ resolveWithObject: true })
    return { input: data, left: Math.round((SIDE - info.width) / 2), top }
  }

  const layers = [
    { input: await sharp(emojiFile(look.emoji)).resize(EMOJI).toBuffer(), left: (SIDE - EMOJI) / 2, top: 160 },
    await line(figure, 490, '600SemiBold', 140),
    await line(detail, 660, '400Regular', 60),
    await line(`${name} on Vendaro`, 920, '600SemiBold', 48),
  ]
  const imageData = await sharp({ create: { width: SIDE, height: SIDE, channels: 3, background: look.ground } })
    .composite(layers)
    .png()
    .toBuffer()
  return new api.UserShareImagePreview({ kind: look.kind, imageData, altText: `${figure} ${detail}` })
}

/** No picture for a time without a sale. */
export function drawMilestones(name: string, sales: OrderRow[]) {
  const ofPastYear = sales.filter(({ created }) => created > now() - 365 * DAY)
  return Promise.all(
    LOOKS.flatMap((look) => {
      const shown = look.isPastYear ? ofPastYear : sales
      return shown.length > 0 ? [draw(look, name, shown)] : []
    }),
  )
}
