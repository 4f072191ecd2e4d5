import type { ComponentProps } from 'react'
import { RefreshControl as PlatformRefreshControl } from 'react-native'
import { colors } from '../tokens/colors'

export type RefreshControlProps = ComponentProps<typeof PlatformRefreshControl> & {
  /** For a list that begins at the screen's edge: the browser's button lies over it instead of above it. */
  isOverContent?: boolean
}

/** The room that the control takes above its list while at rest. */
export const REFRESH_CONTROL_HEIGHT = 0

const spinnerColors = [colors.primary]

export function RefreshControl({ isOverContent: _, ...props }: RefreshControlProps) {
  return <PlatformRefreshControl tintColor={colors.primary} colors={spinnerColors} {...props} />
}
