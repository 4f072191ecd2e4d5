import { launchImageLibraryAsync } from 'expo-image-picker'
import { Platform } from 'react-native'
import { type Picture, scalePicture } from './pictures'

type PickedPhoto = { status: 'success'; image: Picture } | { status: 'failure'; error: { reason: unknown } }
type Request = { maxNumberOfImages: number; quality: number; maxPixelDimension: number }

const CODES = {
  E_PICKER_CANCELED: 'E_PICKER_CANCELED',
  E_PICKER_UNKNOWN: 'E_PICKER_UNKNOWN',
  E_PICKER_FAILED_TO_SHOW: 'E_PICKER_FAILED_TO_SHOW',
  E_PICKER_ACTIVITY_DOES_NOT_EXIST: 'E_PICKER_ACTIVITY_DOES_NOT_EXIST',
  E_PICKER_INVALID_OPTION: 'E_PICKER_INVALID_OPTION',
}

/** What the picker's own failures mean. */
const CODE_OF_FAILURE = new Map([
  ['ERR_MISSING_CURRENT_VIEW_CONTROLLER', CODES.E_PICKER_FAILED_TO_SHOW],
  ['ERR_MISSING_ACTIVITY', CODES.E_PICKER_ACTIVITY_DOES_NOT_EXIST],
])

const failure = (code: string, message = code) => Object.assign(new Error(message), { code })

/** The system's photo picker; in the browser the file chooser. On iOS the photos come scaled and compressed. */
export const PhotoPicker = {
  getConstants: () => CODES,

  async openPicker({ maxNumberOfImages, quality, maxPixelDimension }: Request): Promise<PickedPhoto[]> {
    if (maxNumberOfImages < 1) throw failure(CODES.E_PICKER_INVALID_OPTION)
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: 'images',
      allowsMultipleSelection: maxNumberOfImages > 1,
      selectionLimit: maxNumberOfImages,
      orderedSelection: true,
    }).catch((error: { code?: string; message?: string }) => {
      throw failure(CODE_OF_FAILURE.get(error.code ?? '') ?? CODES.E_PICKER_UNKNOWN, error.message)
    })
    if (!assets) throw failure(CODES.E_PICKER_CANCELED)

    // A file chooser knows no limit.
    async function deliver({ uri, width, height }: Picture, index: number) {
      if (index >= maxNumberOfImages) throw new Error('More photos than allowed')
      const image = { uri, width, height }
      return Platform.OS === 'ios' ? scalePicture(image, maxPixelDimension, { compress: quality }) : image
    }
    return (await Promise.allSettled(assets.map(deliver))).map((result) =>
      result.status === 'fulfilled'
        ? { status: 'success', image: result.value }
        : { status: 'failure', error: { reason: result.reason } },
    )
  },
}
