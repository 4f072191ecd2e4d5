/*
 * Draws one payout option as a framed radio row with a footnote under it. It keeps no selection of
 * its own: the parent passes selected and changes it in response to onPress, which is what makes
 * the options exclude one another.
 */
import { StyleSheet, View } from 'react-native'
import { Frame, Illustration, ListItem, PlatformPressable, Radio, spacings, startSizes, Text } from '@/design'

type Props = {
  icon: number
  title: string
  description: string
  footnote: string
  selected?: boolean
  onPress: () => void
}

/**
 * The frame colour, the radio mark and aria-checked all follow the same flag, so what is seen and
 * what a screen reader announces agree. The footnote lies outside the pressable area.
 */
export function TransferBalanceItem({ icon, title, description, footnote, selected = false, onPress }: Props) {
  return (
    <View style={styles.item}>
      <Frame color={selected ? 'primary' : 'ultraLightGray'}>
        <PlatformPressable accessibilityRole="radio" aria-checked={selected} onPress={onPress}>
          <ListItem
            style={styles.row}
            startContent={<Illustration source={icon} size={startSizes.small} />}
            bodyContent={
              <>
                <Text typography="h5">{title}</Text>
                <Text typography="p3">{description}</Text>
              </>
            }
            endContent={<Radio selected={selected} />}
          />
        </PlatformPressable>
      </Frame>
      <Text typography="p4" color="mediumGray">
        {footnote}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  item: { gap: spacings.tiny },
  row: { paddingVertical: spacings.xSmall },
})
