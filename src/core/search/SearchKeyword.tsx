/*
 * Turns search criteria into a title and a grey subtitle, with a separate spoken label for the
 * subtitle.
 */
import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppSelector } from '@/core/store/hooks'
import { spacings, Text } from '@/design'
import type { api } from '@/schema/api'
import { summarizeCriteria } from './summarizeCriteria'

/** The two lines that stand for a search in a list. */
export function SearchKeyword({ criteria }: { criteria: api.SearchCriteria }) {
  const masterSet = useAppSelector((state) => state.entity.masterSet)
  const formatCurrency = useFormatCurrency()
  // The summary is made again only when one of the three inputs is another object or function, so
  // criteria changed in place would keep their old text.
  const { title, subtitle, accessibilityLabel } = useMemo(
    () => summarizeCriteria(criteria, masterSet, formatCurrency),
    [criteria, masterSet, formatCurrency],
  )

  return (
    <View style={styles.block}>
      <Text typography="p2">{title}</Text>
      <Text typography="p5" color="mediumGray" numberOfLines={5} accessibilityLabel={accessibilityLabel}>
        {subtitle}
      </Text>
    </View>
  )
}

/**
 * React Native views don't shrink by default; this lets long text wrap beside a neighbour in a
 * row.
 */
const styles = StyleSheet.create({
  block: { flexShrink: 1, gap: spacings.tiny },
})
