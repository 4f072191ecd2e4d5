/*
 * Demonstrates two ways to show a dialog. The app-wide one is opened by calling `showDialog` with
 * a text or options, and needs nothing in the page's own tree. The others are rendered by a
 * component that holds their visibility in state and must set it back to false itself. The last
 * example combines both: a modal that opens app-wide dialogs while it is up and after it has gone.
 */
import { useRef, useState } from 'react'
import { StyleSheet } from 'react-native'
import {
  colors,
  Dialog,
  DialogContent,
  type DialogOptions,
  Illustration,
  Modal,
  type ModalHandle,
  spacings,
  Text,
  TextButton,
  useDialog,
} from '@/design'
import movers from '@/design/art/furniture-movers.svg'
import welcomeGift from '@/design/art/welcome-gift.svg'
import { Specimen } from '../Specimen'

export function DialogsPage() {
  const { showDialog } = useDialog()
  const [deletions, setDeletions] = useState(0)
  // Each key is both the button's title and its React key. The object is built during render
  // because its callbacks use `showDialog` and `setDeletions`. The delete callback adds to the
  // latest count rather than to the `deletions` of the render in which the dialog was opened.
  const examples: Record<string, string | DialogOptions> = {
    'Plain text': 'This item is no longer for sale.',
    Question: {
      title: 'Delete this listing?',
      bodyText: 'Its likes and comments go with it.',
      primaryButtonProps: { title: 'Delete', onPress: () => setDeletions((count) => count + 1) },
      secondaryButtonProps: { title: 'No thanks', kind: 'filledGray' },
    },
    'Every part': {
      image: <Illustration source={welcomeGift} size={140} />,
      title: 'Here is $10 to get started',
      bodyText: 'It comes off your first order of $20 or more.',
      primaryButtonProps: { title: 'Start shopping' },
      secondaryButtonProps: { title: 'Maybe later' },
      footerText: 'Good for 7 days.',
      pagingText: '1/2',
    },
    'One after another': {
      bodyText: 'Your offer was sent.',
      primaryButtonProps: { title: 'Got it' },
      // Chains the second dialog to the dismissal of the first, so the two are not requested at
      // once.
      onDismiss: () => showDialog('The seller has 24 hours to answer.'),
    },
  }
  return (
    <>
      <Specimen title="The app-wide dialog">
        {Object.entries(examples).map(([title, options]) => (
          <TextButton key={title} kind="filledGray" title={title} onPress={() => showDialog(options)} />
        ))}
        <Text typography="p4" color="mediumGray">
          Listings deleted: {deletions}
        </Text>
      </Specimen>
      <Specimen title="Owned by a screen">
        <BannerDialog />
        <FullModal />
      </Specimen>
    </>
  )
}

/**
 * The close button's handler is the only thing here that hides this dialog.
 */
function BannerDialog() {
  const [isVisible, setIsVisible] = useState(false)
  return (
    <>
      <TextButton kind="filledGray" title="With a banner" onPress={() => setIsVisible(true)} />
      <Dialog
        isVisible={isVisible}
        bannerImage={<Illustration source={movers} style={styles.banner} />}
        onCloseButtonPress={() => setIsVisible(false)}
      >
        <DialogContent title="We do the lifting" bodyText="Two movers bring it to your door." />
      </Dialog>
    </>
  )
}

function FullModal() {
  const { showDialog } = useDialog()
  // The handle is needed after the modal is hidden, so `Modal` stays mounted and only `isVisible`
  // changes.
  const modal = useRef<ModalHandle>(null)
  const [isVisible, setIsVisible] = useState(false)
  // Shared by the Done button and the back button, so both ways out end in the same dialog.
  const finish = () => {
    setIsVisible(false)
    // Hiding comes first and the dialog waits for the modal's interactions to end, so that it does
    // not open while the modal is still on its way out. If the handle is null, no dialog is shown.
    modal.current?.runAfterInteractions(() => showDialog('The modal has gone.'))
  }
  return (
    <>
      <TextButton kind="filledGray" title="Full-screen modal" onPress={() => setIsVisible(true)} />
      <Modal ref={modal} isVisible={isVisible} style={styles.modal} onBackButtonPress={finish}>
        <TextButton kind="outlinedPrimary" title="Fail to pay" onPress={() => showDialog('Your card was declined.')} />
        <TextButton kind="filledPrimary" title="Done" onPress={finish} />
      </Modal>
    </>
  )
}

const styles = StyleSheet.create({
  banner: { width: '100%', aspectRatio: 3 / 2 },
  modal: { gap: spacings.xSmall, padding: spacings.xSmall, backgroundColor: colors.white },
})
