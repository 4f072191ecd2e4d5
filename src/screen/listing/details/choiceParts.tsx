import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Headlines, ListItem, PlatformPressable, spacings, Text } from '@/design'

export function ListingDetailEditLargeTitle({ title, subtitle }: { title: string; subtitle?: ReactNode }) {
  return (
    <View>
      <Headlines title={title} style={styles.headline} />
      {subtitle ? (
        <Text typography="p2" color="mediumGray" style={styles.subtitle}>
          {subtitle}
        </Text>
      ) : null}
    </View>
  )
}

type Props = {
  name: string
  description?: string
  accessibilityLabel?: string
  isSelected?: boolean
  /** Marked like the selected row, without being it. */
  isSuggested?: boolean
  start?: ReactNode
  end?: ReactNode
  onPress: () => void
}

export function Choice({ name, description, accessibilityLabel, isSelected, isSuggested, start, end, onPress }: Props) {
  const body = (
    <>
      <Text typography="p2" color={isSelected || isSuggested ? 'primary' : 'darkGray'}>
        {name}
      </Text>
      {description ? (
        <Text typography="p3" color="mediumGray">
          {description}
        </Text>
      ) : null}
    </>
  )
  return (
    <PlatformPressable accessibilityLabel={accessibilityLabel} aria-selected={isSelected} onPress={onPress}>
      <ListItem startContent={start} bodyContent={body} endContent={end} style={styles.row} />
    </PlatformPressable>
  )
}

export function NoMatch({ text }: { text: string }) {
  return (
    <Text typography="p2" color="mediumGray" style={styles.noMatch}>
      {text}
    </Text>
  )
}

const styles = StyleSheet.create({
  headline: { paddingTop: spacings.tiny },
  subtitle: { paddingHorizontal: spacings.xSmall, paddingBottom: spacings.tiny },
  row: { paddingVertical: spacings.xSmall },
  noMatch: { padding: spacings.medium, textAlign: 'center' },
})
