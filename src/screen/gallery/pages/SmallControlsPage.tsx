/*
 * Shows the small controls: floating buttons, switches, page dots, stars, an empty row and rows
 * with a value. Two pieces of state feed them, one for the page dots and one for the switches, and
 * each drives a pair of controls that must stay in step. The rest is fixed content.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import {
  CircleImage,
  CloseButton,
  DashedLine,
  EmptyRow,
  FloatingActionButton,
  Illustration,
  InfoListItem,
  ListDivider,
  PaginationDots,
  StarRating,
  Switch,
  spacings,
  Text,
} from '@/design'
import heart from '@/design/art/spot-heart.svg'
import { localBackendOrigin } from '@/platform/localBackend'
import { noop } from '@/util/values'
import { Specimen } from '../Specimen'

export function SmallControlsPage() {
  const [page, setPage] = useState(1)
  // The second switch shows the opposite and stores the opposite. With isOn true it is off;
  // turning it on reports true, which sets isOn to false and so turns the first one off.
  const [isOn, setIsOn] = useState(true)
  // Both sets of dots get this object, so moving one to another page moves the other.
  const dots = { numPages: 4, currentPage: page, setCurrentPage: setPage }
  return (
    <>
      <Specimen title="Floating buttons" layout="row">
        <FloatingActionButton title="List an item" iconKind="camera_24" />
        <FloatingActionButton title="Save this search" iconKind="bookmark_16" backgroundColor="darkGray" />
      </Specimen>
      <Specimen title="Switches, close button, round picture, page dots" layout="row">
        <Switch accessibilityLabel="Example" value={isOn} onValueChange={setIsOn} />
        <Switch accessibilityLabel="Opposite" value={!isOn} onValueChange={(value) => setIsOn(!value)} />
        <CloseButton />
        <CircleImage uri={`${localBackendOrigin()}/img/photo/1f4f7/plain/0/front.webp`} length={40} />
        <PaginationDots type="gray" {...dots} />
        <PaginationDots type="white" {...dots} />
      </Specimen>
      <Specimen title="Stars" layout="row">
        <StarRating rating={4.5} size="regular" />
        <StarRating rating={3} size="small" numberReviews={128} end={ReviewCount} />
      </Specimen>
      <Specimen title="Dashed line, row of an empty state">
        <DashedLine dashColor="lightGray" />
        <EmptyRow
          icon={<Illustration source={heart} size={40} style={styles.spot} />}
          text="Tap the heart on an item to keep it here."
          textProps={{ typography: 'p2', color: 'mediumGray' }}
        />
      </Specimen>
      <Specimen title="Rows with a value" layout="bleed">
        <InfoListItem kind="horizontal" title="Condition" body={<Text typography="p2">Like new</Text>} end="arrow" />
        <ListDivider />
        <InfoListItem
          kind="horizontal"
          title="Shipping"
          body={<Text typography="p2">$7.99, from Portland, in about three days</Text>}
          onHelpButtonPress={noop}
        />
        <ListDivider />
        <InfoListItem title="Ships to" body={<Text typography="p2">12 Alder Street, Portland</Text>} end="arrow" />
      </Specimen>
    </>
  )
}

/**
 * StarRating receives this component itself, not an element, and so has to supply numberReviews.
 * Defining it at module level keeps its identity: a component created during render would be a new
 * type each time, and React would mount it again.
 */
function ReviewCount({ numberReviews }: { numberReviews: number }) {
  return (
    <Text typography="p3" color="mediumGray" style={styles.count}>
      {numberReviews}
    </Text>
  )
}

/**
 * Start and end follow the writing direction, so the gaps stay on the right side of the content in
 * right-to-left layouts.
 */
const styles = StyleSheet.create({
  spot: { marginEnd: spacings.xSmall },
  count: { marginStart: spacings.micro },
})
