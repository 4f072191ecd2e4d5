import type { ComponentProps } from 'react'
import { RefreshControl as PlatformRefreshControl } from 'react-native'
import { colors } from '../tokens/colors'

export type RefreshControlProps = ComponentProps<typeof PlatformRefreshControl> & {
  /** Of the browser's button. The middle is for rows that end in a button of their own. */
  buttonPlace?: 'corner' | 'middle'
}

const spinnerColors = [colors.primary]

export function RefreshControl({ buttonPlace, ...props }: RefreshControlProps) {
  return <PlatformRefreshControl tintColor={colors.primary} colors={spinnerColors} {...props} />
}
