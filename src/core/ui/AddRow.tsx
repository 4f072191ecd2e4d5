import { StyleSheet } from 'react-native'
import { colors, Icon, ListItem, PlatformPressable, spacings, Text } from '@/design'

type Props = { title: string; disabled?: boolean; testID?: string; onPress: () => void }

/** The last row of a list of `RadioRow`s, which leads to a new entry. */
export function AddRow({ title, ...props }: Props) {
  return (
    <PlatformPressable {...props}>
      <ListItem
        style={styles.row}
        startContent={<Icon kind="plus_outline_24" color={colors.primary} style={styles.icon} />}
        bodyContent={
          <Text typography="h5" color="primary">
            {title}
          </Text>
        }
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { minHeight: 60, paddingVertical: spacings.xxSmall },
  // As wide as the radios above it.
  icon: { marginHorizontal: -spacings.nano },
})
