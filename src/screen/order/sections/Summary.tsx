/*
 * Draws one summary block of the order page: heading, first item, receipt lines and a closing
 * note. All of it comes from the content passed in, and each part is left out when its data is
 * missing.
 */
import { StyleSheet, View } from 'react-native'
import { AttributedString, SectionTitle, spacings, useHorizontalMargin } from '@/design'
import type { api } from '@/schema/api'
import { ItemDetailSummary } from './ItemDetailSummary'

export function Summary({ content }: { content: api.OrderStatusSummaryContent }) {
  // Takes the first id alone. An empty list leaves itemId undefined, and the item row is then
  // skipped.
  const {
    title,
    itemIds: [itemId],
    soldTimeText,
    kind,
    receiptItems,
    footerText,
  } = content

  // A receipt line needs both a name and a price; with one missing, nothing is drawn for it. The
  // name's text is the key, so it has to differ between the lines of one receipt.
  return (
    <>
      <SectionTitle title={title} />
      {itemId && (
        <ItemDetailSummary itemId={itemId} additionalSource="Summary" soldTimeText={soldTimeText} kind={kind} />
      )}
      <View style={[styles.lines, useHorizontalMargin()]}>
        {receiptItems.map(({ attributedName, attributedPrice }) =>
          attributedName && attributedPrice ? (
            <View key={attributedName.string} accessible style={styles.line}>
              <AttributedString value={attributedName} typography="p2" />
              <AttributedString value={attributedPrice} typography="p2" />
            </View>
          ) : null,
        )}
        {footerText && <AttributedString value={footerText} typography="p4" color="mediumGray" />}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  lines: { gap: spacings.tiny, paddingTop: spacings.micro, paddingBottom: spacings.standard },
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: spacings.xSmall },
})
