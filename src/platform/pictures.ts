import { ImageManipulator, type ImageManipulatorContext, SaveFormat, type SaveOptions } from 'expo-image-manipulator'
import { Image } from 'react-native'

export type Size = { width: number; height: number }
export type Picture = Size & { uri: string }
export type PictureOptions = SaveOptions

async function save(context: ImageManipulatorContext, options: SaveOptions): Promise<Picture> {
  try {
    const image = await context.renderAsync()
    const { uri, width, height } = await image
      .saveAsync({ format: SaveFormat.JPEG, ...options })
      .finally(() => image.release())
    return { uri, width, height }
  } finally {
    context.release()
  }
}

/** A new file whose longer side has exactly this length. */
export async function scalePicture({ uri, width, height }: Picture, side: number, options: PictureOptions) {
  // Bounded while decoding, so that twelve camera photos at once fit into memory.
  const context = ImageManipulator.manipulate(uri, { maxWidth: side, maxHeight: side })
  return save(context.resize(width > height ? { width: side } : { height: side }), options)
}

/** Turns clockwise first; the frame is in pixels of the turned picture. */
export async function cropPicture(
  uri: string,
  quarterTurns: number,
  { x, y, width, height }: Size & { x: number; y: number },
  options: PictureOptions,
) {
  const context = ImageManipulator.manipulate(uri)
  if (quarterTurns !== 0) context.rotate(quarterTurns * 90)
  return save(context.crop({ originX: x, originY: y, width, height }), options)
}

export const measurePicture = (uri: string) =>
  new Promise<Picture>((resolve, reject) =>
    Image.getSize(uri, (width, height) => resolve({ uri, width, height }), reject),
  )
