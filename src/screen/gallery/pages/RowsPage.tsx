/*
 * Lays out sample rows built from ListItem and TableCellWithImage, with ListDivider between
 * neighbours and Divider closing each group. There is no state and no press handler, so what shows
 * depends on the props alone.
 */
import { StyleSheet } from 'react-native'
import {
  BadgeCount,
  colors,
  Divider,
  Icon,
  Illustration,
  LabelChip,
  ListDivider,
  ListItem,
  startSizes,
  TableCellText,
  TableCellWithImage,
  Text,
} from '@/design'
import chair from '@/design/art/example-chair.svg'
import payout from '@/design/art/payout.svg'
import spotPhone from '@/design/art/spot-phone.svg'
import { Specimen } from '../Specimen'

/**
 * The table cells differ on purpose in how they fill their slots. The end is a function in the
 * first, which lets the cell choose the arrow's colour, a plain string in the second, and absent
 * in the third. The third also sets startSize to "small" along with the smaller illustration;
 * change both together, as the other two use the regular size and leave startSize out.
 */
export function RowsPage() {
  return (
    <>
      <Specimen title="ListItem and dividers" layout="bleed">
        <ListItem
          startContent={<Icon kind="tag_24" />}
          bodyContent={<Text typography="p2">Selling</Text>}
          endContent={<BadgeCount count={2} />}
        />
        <ListDivider />
        <ListItem
          bodyContent={<Text typography="p2">Settings</Text>}
          endContent={<Icon kind="right_24" style={styles.arrow} color={colors.lightGray} />}
        />
        <Divider width="thick" />
      </Specimen>
      <Specimen title="TableCellWithImage" layout="bleed">
        <TableCellWithImage
          start={<Illustration source={chair} size={startSizes.regular} style={styles.photo} />}
          top={<LabelChip title="Offer" kind="emphasis" />}
          title="Solid oak dining chair with a woven seat and curved back"
          titleStyle="semibold"
          body="Would you take $40 for it?"
          subtext="2 hours ago"
          end={({ iconColor }) => <Icon kind="right_24" style={styles.arrow} color={iconColor} />}
        />
        <ListDivider />
        <TableCellWithImage
          start={<Illustration source={payout} size={startSizes.regular} style={styles.photo} />}
          title="Direct deposit"
          body={<TableCellText>$150.00</TableCellText>}
          bodyStyle="semibold"
          end="12/18/25"
        />
        <ListDivider />
        <TableCellWithImage
          start={<Illustration source={spotPhone} size={startSizes.small} />}
          startSize="small"
          title="Verify your phone number to keep your account safe"
          isTitleMultipleLines
        />
        <Divider />
      </Specimen>
    </>
  )
}

/**
 * The negative margin moves an arrow 8 points towards the end edge, on whichever side the writing
 * direction puts it.
 */
const styles = StyleSheet.create({
  photo: { borderRadius: 2, backgroundColor: colors.primaryHighlight },
  arrow: { marginEnd: -8 },
})
