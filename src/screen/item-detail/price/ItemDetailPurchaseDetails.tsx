/*
 * Shows a purchase headline in a banner that can open to a breakdown of amounts and a disclaimer,
 * and tracks both the view and the opening.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { item_discount_banner_open_tap, item_discount_banner_view } from '@/core/item/itemEvents'
import { useAppDispatch } from '@/core/store/hooks'
import { AttributedString, colors, ExpandableBanner, Icon, spacings } from '@/design'
import type { api } from '@/schema/api'

type Props = { purchaseDetails: api.ItemDetailItemPriceCTAContent.PurchaseDetails }

export function ItemDetailPurchaseDetails({ purchaseDetails: { headline, expandableContent, showIcon } }: Props) {
  const dispatch = useAppDispatch()
  const isExpandable = !!expandableContent

  // Depends on the boolean and not on the content, so a reload that brings a new object doesn't
  // track a second view. A banner with nothing to expand isn't tracked as viewed.
  useEffect(() => {
    if (isExpandable) dispatch(item_discount_banner_view.trackThunk())
  }, [dispatch, isExpandable])

  return (
    <ExpandableBanner
      start={showIcon && <Icon kind="money_bill_24" color={colors.darkGray} />}
      body={(textProps) => headline && <AttributedString value={headline} {...textProps} />}
      expandedItems={expandableContent && <Breakdown content={expandableContent} />}
      onExpand={() => dispatch(item_discount_banner_open_tap.trackThunk())}
    />
  )
}

function Breakdown({ content }: { content: api.ItemDetailItemPriceCTAContent.PurchaseDetails.ExpandableContent }) {
  // A row needs both title and amount, and is dropped whole when either is missing. Each row is a
  // single accessible element, so a screen reader takes the amount together with its title instead
  // of stopping at each.
  return (
    <View style={styles.breakdown}>
      {content.rows.map(
        ({ title, amount, accessibilityLabel }, index) =>
          title &&
          amount && (
            <View key={index} accessible style={styles.row}>
              <AttributedString value={title} typography="p3" accessibilityLabel={accessibilityLabel || undefined} />
              <AttributedString value={amount} typography="h6" />
            </View>
          ),
      )}
      {content.disclaimer && <AttributedString value={content.disclaimer} typography="p3" color="mediumGray" />}
    </View>
  )
}

const styles = StyleSheet.create({
  breakdown: { gap: spacings.tiny },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
})
