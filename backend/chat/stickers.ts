import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { sticker } from '../pictures/addresses.ts'

type Sticker = { id: string; name: string }

const pack = (id: string, name: string, names: [emoji: string, name: string][]) => ({
  id,
  name,
  stickers: names.map(([id, name]): Sticker => ({ id, name })),
})

/** Everybody owns both. A sticker's id is the code of its emoji. */
const PACKS = [
  pack('moods', 'Moods', [
    ['1f600', 'Grin'],
    ['1f602', 'Tears of joy'],
    ['1f60d', 'In love'],
    ['1f60e', 'Cool'],
    ['1f914', 'Thinking'],
    ['1f622', 'Sad'],
    ['1f62e', 'Surprised'],
    ['1f973', 'Party'],
    ['1f44d', 'Thumbs up'],
    ['1f44b', 'Hello'],
    ['1f64f', 'Thank you'],
    ['1f440', 'Looking'],
  ]),
  pack('deals', 'Deals', [
    ['1f91d', 'Deal'],
    ['1f389', 'Confetti'],
    ['2764-fe0f', 'Heart'],
    ['1f525', 'Hot'],
    ['1f4af', 'Perfect'],
    ['1f381', 'Gift'],
    ['1f4e6', 'Package'],
    ['1f69a', 'On its way'],
    ['1f4b0', 'Money'],
    ['1f6cd-fe0f', 'Shopping'],
    ['2b50', 'Star'],
    ['23f0', 'Hurry'],
  ]),
]

export const findSticker = (id: unknown) => PACKS.flatMap(({ stickers }) => stickers).find((known) => known.id === id)

export const toSticker = ({ url }: Viewer, { id, name }: Sticker) =>
  new api.Sticker({ id, name, imageURL: url(sticker(id)) })

export const stickerPacksOf = (viewer: Viewer) =>
  PACKS.map(({ id, name, ...pack }) => {
    const stickers = pack.stickers.map((one) => toSticker(viewer, one))
    return new api.StickerPack({ id, name, stickers, stickerBarImageURL: stickers[0]?.imageURL })
  })
