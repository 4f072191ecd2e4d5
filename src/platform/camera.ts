/*
 * Translates the app's numeric camera modes into the names that `expo-camera` takes, and its mount
 * failures into errors.
 */
import { Camera } from 'expo-camera'

export { CameraView } from 'expo-camera'

export const FlashMode = { OFF: 0, ON: 1, AUTO: 2 } as const
export type FlashMode = (typeof FlashMode)[keyof typeof FlashMode]

export const Position = { BACK: 0, FRONT: 1 } as const
export type Position = (typeof Position)[keyof typeof Position]

const flashNames = { [FlashMode.OFF]: 'off', [FlashMode.ON]: 'on', [FlashMode.AUTO]: 'auto' } as const

/**
 * Only undefined falls back to off; 2 gives 'auto'.
 */
export const convertFlashMode = (mode: FlashMode = FlashMode.OFF) => flashNames[mode]
/**
 * An undefined position counts as the back camera.
 */
export const convertPosition = (position?: Position) => (position === Position.FRONT ? 'front' : 'back')

export const requestCameraPermission = async (): Promise<string> =>
  (await Camera.requestCameraPermissionsAsync()).status

/**
 * A mount failure brings just a message; the name lets handlers recognise the error.
 */
export const cameraMountError = ({ message }: { message: string }) =>
  Object.assign(new Error(message), { name: 'CameraMountError' })
