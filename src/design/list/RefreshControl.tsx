import type { ComponentProps } from 'react'
import { RefreshControl as PlatformRefreshControl } from 'react-native'
import { colors } from '../tokens/colors'

export type RefreshControlProps = ComponentProps<typeof PlatformRefreshControl>

const spinnerColors = [colors.primary]

export function RefreshControl(props: RefreshControlProps) {
  return <PlatformRefreshControl tintColor={colors.primary} colors={spinnerColors} {...props} />
}
