import { Platform, StyleSheet, type ViewStyle } from 'react-native'
import { colors } from '@/design'

const headerStyle: ViewStyle = {
  backgroundColor: colors.white,
  borderBottomColor: colors.ultraLightGray,
  ...Platform.select<ViewStyle>({
    android: { elevation: 4 },
    ios: {
      shadowColor: colors.ultraLightGray,
      shadowOpacity: 0.85,
      shadowRadius: 0,
      shadowOffset: { width: 0, height: StyleSheet.hairlineWidth },
    },
    default: { borderBottomWidth: 1 },
  }),
}

/** For screens that draw their header's background themselves. */
export const useHeaderStyle = () => headerStyle
