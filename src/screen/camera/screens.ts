import { CAMERA_SCREEN_NAVIGATION_OPTIONS } from '@/core/camera/cameraSettings'
import type { ScreenEntry } from '@/core/navigation/screens'
import { CameraScreen } from './CameraScreen'

/** The listing's and the web pages' stacks register it too, each under its own context. */
export const cameraScreens: ScreenEntry[] = [
  { name: 'Camera', place: 'ProfileTab', getComponent: () => CameraScreen, options: CAMERA_SCREEN_NAVIGATION_OPTIONS },
]
