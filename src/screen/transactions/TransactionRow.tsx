import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { ItemImageWithDecoration } from '@/core/item/tile/ItemImageWithDecoration'
import {
  LabelChip,
  PlatformPressable,
  type PlatformPressableProps,
  spacings,
  Text,
  useGrids,
  useTextButtonHeight,
} from '@/design'
import { api } from '@/schema/api'

const PHOTO_SIZE = 96

type Props = Pick<PlatformPressableProps, 'accessibilityActions' | 'onAccessibilityAction' | 'onPress'> & {
  item: api.Item
  /** What the order was made at. Its listing may go on at another price. */
  price?: number
  todo?: api.DesignSystem.LabelChip | null
  /** Marks the photo of a listing that is stopped, or was sold since its list was loaded. */
  isOffSale?: boolean
  /** A line below the price. */
  facts?: ReactNode
  buttons?: ReactNode
}

/** Without `onPress` it only shows. Its buttons lie over its lower end, since a button can't stand inside another. */
export function TransactionRow({ item, price, todo, isOffSale = false, facts, buttons, ...pressProps }: Props) {
  const formatCurrency = useFormatCurrency()
  const { margin } = useGrids()
  // With large text the buttons may need a second line.
  const [buttonHeight, setButtonHeight] = useState(useTextButtonHeight('small'))
  const isStressed = todo?.kind === api.DesignSystem.LabelChip.Kind.Kind_EMPHASIS

  const body = (
    <View style={[styles.row, { paddingHorizontal: margin }]}>
      <ItemImageWithDecoration itemId={item.id} rectangleDecorationVisible={isOffSale} style={styles.photo} />
      <View style={styles.texts}>
        <Text typography="p2" numberOfLines={buttons ? 1 : 2}>
          {item.name}
        </Text>
        <View style={styles.line}>
          <Text typography="h5">{formatCurrency(price ?? item.price)}</Text>
          {facts}
        </View>
        {todo?.displayMessage ? (
          <LabelChip title={todo.displayMessage} kind={isStressed ? 'emphasis' : 'general'} style={styles.chip} />
        ) : null}
        {buttons ? <View style={{ height: buttonHeight + spacings.tiny }} /> : null}
      </View>
    </View>
  )

  if (!pressProps.onPress) return body
  return (
    <View testID="transaction-row">
      <PlatformPressable accessibilityRole="button" {...pressProps}>
        {body}
      </PlatformPressable>
      {buttons ? (
        <View
          style={[styles.buttons, { start: margin + PHOTO_SIZE + spacings.xSmall, end: margin }]}
          onLayout={({ nativeEvent }) => setButtonHeight(nativeEvent.layout.height)}
        >
          {buttons}
        </View>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacings.xSmall, paddingVertical: spacings.xSmall },
  photo: { width: PHOTO_SIZE, height: PHOTO_SIZE },
  texts: { flex: 1, gap: spacings.nano },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacings.xxSmall },
  chip: { alignSelf: 'flex-start', marginTop: spacings.micro },
  buttons: {
    position: 'absolute',
    bottom: spacings.xSmall,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: spacings.tiny,
    rowGap: spacings.xxSmall,
    pointerEvents: 'box-none',
  },
})
