import { Platform, Switch as PlatformSwitch, type SwitchProps } from 'react-native'
import { colors } from '../tokens/colors'

// The browser's switch has a green thumb while on and a thin track; this gives it the phone's proportions.
const browserProps = Platform.select({ web: { activeThumbColor: colors.white, style: { height: 24, width: 44 } } })
const trackColor = { true: colors.primary, false: Platform.select({ web: colors.lightGray }) }

export function Switch(props: SwitchProps) {
  return <PlatformSwitch trackColor={trackColor} thumbColor={colors.white} {...browserProps} {...props} />
}
