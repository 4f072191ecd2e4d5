/*
 * Colors the platform's switch; the track's color when off is left to the platform.
 */
import { Switch as PlatformSwitch, type SwitchProps } from 'react-native'
import { colors } from '../tokens/colors'

const trackColor = { true: colors.primary }

export function Switch(props: SwitchProps) {
  return <PlatformSwitch trackColor={trackColor} thumbColor={colors.white} {...props} />
}
