import { type Picture, type PictureOptions, scalePicture } from '@/platform/pictures'
import { IMAGE_COMPRESSION, MAX_IMAGE_DIMENSION } from './cameraSettings'

/** Every taken or picked photo passes through here, so that none is held or sent at a camera's full size. */
export const manipulateImage = (image: Picture, options?: PictureOptions) =>
  scalePicture(image, MAX_IMAGE_DIMENSION, { compress: IMAGE_COMPRESSION, ...options })
