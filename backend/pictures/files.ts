import { fileURLToPath } from 'node:url'

const resolve = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export const emojiFile = (code: string) => resolve(`../../node_modules/@lobehub/fluent-emoji-3d/assets/${code}.webp`)
export const artFile = (name: string) => resolve(`art/${name}.svg`)
export const fontFile = (weight: string) =>
  resolve(`../../node_modules/@expo-google-fonts/figtree/${weight}/Figtree_${weight}.ttf`)
