/*
 * Wraps the platform's refresh control in the app's colour; props come last, so a caller can
 * override it.
 */
import { RefreshControl as PlatformRefreshControl, type RefreshControlProps } from 'react-native'
import { colors } from '../tokens/colors'

const spinnerColors = [colors.primary]

export function RefreshControl(props: RefreshControlProps) {
  return <PlatformRefreshControl tintColor={colors.primary} colors={spinnerColors} {...props} />
}
