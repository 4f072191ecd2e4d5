// Paths of the pictures that `servePicture` draws. They are stored as they are and sent through `url`.

export const SHOTS = ['front', 'side', 'close', 'box', 'tag', 'ruler'] as const
export type Shot = (typeof SHOTS)[number]

type Photo = {
  /** Code of an emoji, such as "1f4f7". */
  emoji: string
  /** Six hex digits to paint the thing in; without it the thing keeps its own colors. */
  paint?: string
  /** Any whole number: chooses backdrop, size and direction. */
  look?: number
  shot?: Shot
}

export const photo = ({ emoji, paint = 'plain', look = 0, shot = 'front' }: Photo) =>
  `/img/photo/${emoji}/${paint}/${look}/${shot}.webp`

export const SCENE_SIZE = { width: 1072, height: 512 }

/** A wide picture of two to five things side by side. */
export const scene = (emojis: string[], look: number) => `/img/scene/${emojis.join('/')}/${look}.webp`

export const face = (emoji: string, look: number) => `/img/face/${emoji}/${look}.webp`

/** An emoji on a clear ground. */
export const sticker = (emoji: string) => `/img/sticker/${emoji}.webp`

/** A drawing of the folder `art`, by its name. */
export const art = (name: string) => `/img/art/${name}.webp`

/** A strip of `banners.ts`, by its name. */
export const banner = (name: string) => `/img/banner/${name}.webp`
