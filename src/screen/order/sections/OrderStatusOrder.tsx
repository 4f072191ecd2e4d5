import { StyleSheet, View } from 'react-native'
import { BundleItemTableCell } from '@/core/item/BundleItemTableCell'
import { MinimizedItemList } from '@/core/item/MinimizedItemList'
import { AttributedString, ExpandableItem, spacings, useHorizontalMargin } from '@/design'
import type { api } from '@/schema/api'

export function OrderStatusOrder({
  content: { title, description, itemIds },
}: {
  content: api.OrderStatusOrderContent
}) {
  const margin = useHorizontalMargin()
  const lead = description && (
    <AttributedString value={description} typography="p3" color="mediumGray" style={[styles.lead, margin]} />
  )

  return (
    <ExpandableItem
      title={title}
      style={styles.section}
      collapsedItems={
        <View>
          {lead}
          <MinimizedItemList itemIds={itemIds} />
        </View>
      }
      items={
        <View>
          {lead}
          {itemIds.map((itemId) => (
            <BundleItemTableCell key={itemId} itemId={itemId} />
          ))}
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  section: { marginBottom: spacings.xSmall },
  lead: { paddingBottom: spacings.tiny },
})
