/*
 * Opens one of five sample sheets, chosen by the kind in the route params. The samples cover a
 * list of options, the ways of leaving a sheet, a form with a loading state, a long list and a
 * nested stack. GallerySheet hands the onDismiss from the route to the sample, which passes it to
 * its BottomSheetScreen, so the opener can tell when the sheet has gone. Buttons inside the
 * samples close by navigation and don't call onDismiss themselves.
 */
import { CommonActions, StackActions } from '@react-navigation/native'
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { bypassSheet } from '@/core/navigation/sheetGuard'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetFlatList } from '@/core/ui/sheet/BottomSheetFlatList'
import { BottomSheetOptionsList } from '@/core/ui/sheet/BottomSheetOptionsList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { ListDivider, ListItem, spacings, Text, TextButton, TextField } from '@/design'
import { arrayOfSize, itemAsKey } from '@/util/lists'
import { StackSheet } from './StackSheet'

type Props = { onDismiss: () => void }

/**
 * The keys must match SheetSampleKind. The samples below can be named here before their
 * definitions because function declarations are hoisted; as const arrow functions they would throw
 * when the module loads.
 */
const samples = { options: OptionsSheet, exits: ExitsSheet, form: FormSheet, list: ListSheet, stack: StackSheet }

export function GallerySheet() {
  const { kind, onDismiss } = useAppRouteParams('GallerySheet')
  const Sample = samples[kind]
  return <Sample onDismiss={onDismiss} />
}

/**
 * The value of an option is its position, so the value 1 passed in OptionsSheet marks 'Newest
 * first'.
 */
const sortOptions = ['Best match', 'Newest first', 'Lowest price first', 'Highest price first'].map((label, value) => ({
  label,
  value,
}))

/**
 * The selection is fixed: choosing an option only closes the sheet, and the next opening shows the
 * same one again.
 */
function OptionsSheet({ onDismiss }: Props) {
  const navigation = useAppNavigation()
  return (
    <BottomSheetScreen title="Sort by" dynamicContentHeight onDismiss={onDismiss}>
      <BottomSheetOptionsList options={sortOptions} value={1} onChange={() => navigation.goBack()} />
    </BottomSheetScreen>
  )
}

function ExitsSheet({ onDismiss }: Props) {
  const navigation = useAppNavigation()
  // The exits differ in how they reach the navigator: going back, navigating, pushing an action
  // wrapped by bypassSheet, and resetting the whole state. The two that open another sheet hand on
  // the same onDismiss, so the opener's callback may serve more than one sheet and must not assume
  // a single call.
  const exits = {
    'Go back twice'() {
      navigation.goBack()
      navigation.goBack()
    },
    'Open another sheet': () => navigation.navigate('GallerySheet', { kind: 'options', onDismiss }),
    'Stack a sheet on this one': () =>
      navigation.dispatch(bypassSheet(StackActions.push('GallerySheet', { kind: 'options', onDismiss }))),
    'Go to a tab': () => navigation.navigate('LikesTab'),
    'Reset the app': () => navigation.dispatch(CommonActions.reset({ routes: [{ name: 'Tab' }] })),
  }
  return (
    <BottomSheetScreen title="Ways out" leftButton="back-button" dynamicContentHeight onDismiss={onDismiss}>
      <BottomSheetContent style={styles.buttons}>
        {Object.entries(exits).map(([title, leave]) => (
          <TextButton key={title} kind="outlinedPrimary" title={title} onPress={leave} />
        ))}
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}

/**
 * The header button switches isLoading on and off by hand, and its title follows the state, so the
 * loading look can be held for as long as needed. The note lives in this component alone: Save
 * closes the sheet, and the text goes with it.
 */
function FormSheet({ onDismiss }: Props) {
  const navigation = useAppNavigation()
  // The helper text hangs on this value, so it comes with the first character and goes when the
  // field is emptied, which changes the height of the content while typing.
  const [note, setNote] = useState('')
  const [isLoading, setIsLoading] = useState(false)
  return (
    <BottomSheetScreen
      title="Add a note"
      leftButton={{ title: isLoading ? 'Stop' : 'Load', size: 'small', onPress: () => setIsLoading(!isLoading) }}
      footer={<TextButton kind="filledPrimary" title="Save" onPress={() => navigation.goBack()} />}
      dynamicContentHeight
      isLoading={isLoading}
      onDismiss={onDismiss}
    >
      <BottomSheetScrollView keyboardShouldPersistTaps="handled">
        <TextField
          kind="textarea"
          label="Note for the driver"
          placeholder="Gate code, floor, where to park"
          maxLength={200}
          value={note}
          helperText={note ? { pattern: 'normal', text: 'Only the driver sees this.' } : undefined}
          onChangeText={setNote}
        />
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

/**
 * Uses fixed snap points where the other samples here size themselves to their content: thirty
 * rows are meant to scroll, between a header and a footer that stay put.
 */
function ListSheet({ onDismiss }: Props) {
  const navigation = useAppNavigation()
  return (
    <BottomSheetScreen
      title="A long list under a title that is too long for its line"
      snapPoints={['45%', '85%']}
      footer={<TextButton kind="filledPrimary" title="Done" onPress={() => navigation.goBack()} />}
      onDismiss={onDismiss}
    >
      <BottomSheetFlatList<number>
        data={arrayOfSize(30)}
        keyExtractor={itemAsKey}
        ItemSeparatorComponent={ListDivider}
        renderItem={({ item }) => <ListItem bodyContent={<Text typography="p2">{`Row ${item + 1}`}</Text>} />}
      />
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  buttons: { gap: spacings.xxSmall },
})
