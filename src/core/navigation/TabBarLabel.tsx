import { StyleSheet, View } from 'react-native'
import { BadgeDot, colors, maxFontSizeMultipliers, spacings, Text } from '@/design'

type Props = {
  focused: boolean
  title: string
  showNotification?: boolean
  scrollEnabled?: boolean
  showDivider?: boolean
}

export function TabBarLabel({ focused, title, showNotification, scrollEnabled, showDivider }: Props) {
  return (
    <View style={[styles.row, !scrollEnabled && styles.fixed]}>
      <Text
        typography="h6"
        color={focused ? 'darkGray' : 'mediumGray'}
        numberOfLines={1}
        maxFontSizeMultiplier={maxFontSizeMultipliers.standard}
      >
        {title}
      </Text>
      {showNotification && <BadgeDot style={styles.dot} />}
      {showDivider && <View style={styles.divider} />}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  fixed: { justifyContent: 'center' },
  dot: { marginStart: spacings.micro },
  divider: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    end: -spacings.xxSmall,
    width: 1,
    backgroundColor: colors.ultraLightGray,
  },
})
