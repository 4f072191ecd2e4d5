import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { ListDivider, PlatformPressable, spacings, Text, type TypographyKey, useHorizontalPadding } from '@/design'

type Props = {
  title: string
  typography?: TypographyKey
  /** Stands at the end, or below the title where space is short. */
  children?: ReactNode
  onPress?: () => void
}

export function DataRow({ title, typography = 'p2', children, onPress }: Props) {
  const style = [styles.row, useHorizontalPadding()]
  const content = (
    <>
      <Text typography={typography} style={styles.title}>
        {title}
      </Text>
      {children}
    </>
  )
  return (
    <>
      {onPress ? (
        <PlatformPressable style={style} onPress={onPress}>
          {content}
        </PlatformPressable>
      ) : (
        <View role="group" accessibilityLabel={title} style={style}>
          {content}
        </View>
      )}
      <ListDivider />
    </>
  )
}

const styles = StyleSheet.create({
  row: {
    minHeight: 54,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: spacings.xxSmall,
    paddingVertical: spacings.tiny,
  },
  title: { flexGrow: 1, flexShrink: 1 },
})
