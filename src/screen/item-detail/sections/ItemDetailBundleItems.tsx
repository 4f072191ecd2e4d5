import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BundleItemTableCell } from '@/core/item/BundleItemTableCell'
import { animateNextLayout, SectionTitle, spacings, TextButton } from '@/design'
import type { api } from '@/schema/api'

const COLLAPSED_COUNT = 2

export function ItemDetailBundleItems({ content: { itemIds } }: { content: api.ItemDetailBundleContent }) {
  const { t } = useTranslation()
  const [expanded, setExpanded] = useState(false)
  const furtherCount = itemIds.length - COLLAPSED_COUNT
  if (itemIds.length === 0) return null

  function toggle() {
    animateNextLayout()
    setExpanded(!expanded)
  }

  return (
    <View style={styles.section}>
      <SectionTitle title={t('item-detail:bundled-component.title', { count: itemIds.length })} />
      {(expanded ? itemIds : itemIds.slice(0, COLLAPSED_COUNT)).map((itemId) => (
        <BundleItemTableCell key={itemId} itemId={itemId} />
      ))}
      {furtherCount > 0 && (
        <TextButton
          kind="text"
          iconKind={expanded ? 'up_24' : 'down_24'}
          iconPosition="end"
          title={
            expanded ? t('common:view-less') : t('item-detail:bundled-component.see-more-cta', { count: furtherCount })
          }
          onPress={toggle}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  section: { paddingBottom: spacings.tiny },
})
