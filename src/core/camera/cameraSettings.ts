/*
 * Holds the limits, layout measures, navigation options and icon names that the camera's
 * components and hooks share.
 */
import type { StackNavigationOptions } from '@react-navigation/stack'
import { colors, type IconKind, withOpacity } from '@/design'

/**
 * Goes to both the custom camera view and manipulateImage, so the two ways of capture share one
 * limit.
 */
export const MAX_IMAGE_DIMENSION = 1600
export const IMAGE_COMPRESSION = 0.9
export const PHOTO_CAPTURE_MAX_DURATION = 10_000
export const PHOTO_LIBRARY_PHOTO_NUMBER_OF_GRIDS = 4
/**
 * useCalculatedCameraSizes subtracts this from the window, so it must match the bar as drawn.
 */
export const BOTTOM_BUTTONS_HEIGHT = 120
export const CAMERA_OVERLAY_BACKGROUND_COLOR = withOpacity(colors.black, 0.4)

export const CAMERA_SCREEN_NAVIGATION_OPTIONS: StackNavigationOptions = {
  headerShown: false,
  animation: 'slide_from_bottom',
  gestureEnabled: false,
}

/**
 * The satisfies check rejects unknown icon names yet keeps the literal keys that CameraIconConfig
 * is built from.
 */
export const cameraIcons = {
  flash_auto: 'default_camera_flash_auto',
  flash_on: 'default_camera_flash_on',
  flash_off: 'default_camera_flash_off',
  library: 'default_camera_library',
  capture: 'default_camera_capture',
  flip: 'default_camera_flip',
  edit: 'default_camera_edit',
  retake: 'default_camera_retake',
  done: 'default_camera_done',
} satisfies Record<string, IconKind>

export type CameraIconConfig = typeof cameraIcons
