/*
 * A pressable list row with a title and, unless the caller turns it off, an arrow at its end.
 */
import { StyleSheet } from 'react-native'
import { colors, Icon, ListItem, PlatformPressable, spacings, Text } from '@/design'

type Props = { title: string; hasArrow?: boolean; testID?: string; onPress: () => void }

/**
 * The wrapper around onPress keeps the press event from reaching the caller's handler, which is
 * typed to take no arguments.
 */
export function SettingsRow({ title, hasArrow = true, testID, onPress }: Props) {
  return (
    <PlatformPressable testID={testID} onPress={() => onPress()}>
      <ListItem
        bodyContent={<Text typography="p2">{title}</Text>}
        endContent={hasArrow && <Icon kind="right_24" color={colors.mediumGray} style={styles.arrow} />}
        style={styles.row}
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.xSmall },
  arrow: { marginEnd: -spacings.tiny },
})
