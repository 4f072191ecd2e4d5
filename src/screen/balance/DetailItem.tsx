import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { type ColorKey, ListDivider, spacings, Text, type TypographyKey, useHorizontalPadding } from '@/design'

type Props = { title: string; detail?: ReactNode; color?: ColorKey; typography?: TypographyKey }

/** Nothing without a detail. */
export function DetailItem({ title, detail, color, typography = 'p2' }: Props) {
  const padding = useHorizontalPadding()
  if (!detail) return null
  return (
    <>
      <View role="group" accessibilityLabel={title} style={[styles.row, padding]}>
        <Text typography="p2" style={styles.title}>
          {title}
        </Text>
        {typeof detail === 'string' ? (
          <Text typography={typography} color={color} style={styles.detail}>
            {detail}
          </Text>
        ) : (
          detail
        )}
      </View>
      <ListDivider />
    </>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacings.xSmall,
    paddingVertical: spacings.xSmall,
  },
  title: { flexGrow: 1 },
  detail: { flexShrink: 1 },
})
