/*
 * Opens sheets in two ways: as a route of their own through navigation, and as a panel rendered by
 * this page. A route sheet gets its kind and an onDismiss callback as parameters, and the page
 * counts the calls to that callback. The panel is steered by local state instead.
 */
import { useState } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { BottomSheet } from '@/core/ui/sheet/BottomSheet'
import { Spacer, Text, TextButton, TextField } from '@/design'
import { Specimen } from '../Specimen'
import type { SheetSampleKind } from '../sheets/routes'

/**
 * Pairs the kind sent to the route with the button's title. The kind is also the React key, so it
 * may appear only once.
 */
const sheets: [SheetSampleKind, string][] = [
  ['options', 'Options'],
  ['exits', 'Ways out'],
  ['form', 'Form with a footer'],
  ['list', 'List with two heights'],
  ['stack', 'Nested stack'],
]

export function SheetsPage() {
  const navigation = useAppNavigation()
  const [dismissals, setDismissals] = useState(0)
  const [isPanelVisible, setIsPanelVisible] = useState(false)
  // Held by the page, so a typed ZIP code is still there when the panel opens again.
  const [zipCode, setZipCode] = useState('')
  // A sheet can call this long after the render that made it. The updater form counts from the
  // current number, where dismissals + 1 would use the one from that render.
  const onDismiss = () => setDismissals((count) => count + 1)

  return (
    <>
      <Specimen title="BottomSheetScreen: a route">
        {sheets.map(([kind, title]) => (
          <TextButton
            key={kind}
            kind="filledGray"
            title={title}
            onPress={() => navigation.navigate('GallerySheet', { kind, onDismiss })}
          />
        ))}
        <Text typography="p3" color="mediumGray">{`Dismissed: ${dismissals}`}</Text>
      </Specimen>
      <Specimen title="BottomSheet: a panel of its screen">
        <TextButton kind="filledGray" title="Panel" onPress={() => setIsPanelVisible(true)} />
      </Specimen>
      <BottomSheet
        isVisible={isPanelVisible}
        title="How do you want to get it?"
        onClose={() => setIsPanelVisible(false)}
      >
        <TextField kind="text" label="ZIP code" keyboardType="number-pad" value={zipCode} onChangeText={setZipCode} />
        <Spacer spacing="standard" />
        <TextButton kind="filledPrimary" title="Ship it to me" onPress={() => setIsPanelVisible(false)} />
      </BottomSheet>
    </>
  )
}
