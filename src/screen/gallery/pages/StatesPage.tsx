/*
 * Shows loading, empty and failed states without any real request. usePretendedLoad stands at the
 * centre: it reports loading for a fixed time after being started, and both the overlay buttons
 * and the failing list run on it. Each user has its own timer, so starting one leaves the others
 * alone.
 */
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import {
  Illustration,
  ListItem,
  LoadingState,
  LoadingStateOverlay,
  type LoadingStateOverlayKind,
  RefreshControl,
  spacings,
  Text,
  TextButton,
  usePixelRatioFontScale,
  ZeroState,
} from '@/design'
import likesEmpty from '@/design/art/likes-empty.svg'
import { noop } from '@/util/values'
import { Specimen } from '../Specimen'

const PRETENDED_LOAD_MS = 1500

export function StatesPage() {
  return (
    <>
      <Specimen title="Loading" layout="row" style={styles.roomy}>
        <LoadingState />
        <LoadingState kind="logo" />
      </Specimen>
      <Specimen title="Overlays">
        <OverlayButton title="Over its parent" kind={{ name: 'standard' }} />
        <OverlayButton title="Over the window" kind={{ name: 'standard', fullscreen: true }} />
        <OverlayButton title="With a label" kind={{ name: 'logo', label: 'Placing order' }} />
      </Specimen>
      <Specimen title="Empty">
        <ZeroState
          top={<Illustration source={likesEmpty} size={120} />}
          headline="No liked items yet"
          body="Tap the heart on an item to keep it here."
          ctaButtonProps={{ title: 'Search items', onPress: noop }}
        />
      </Specimen>
      <FailingList />
    </>
  )
}

/**
 * Returns the flag and a function that starts it. Calling that during a load changes nothing, as
 * the state is already true and the effect doesn't rerun, so the time isn't extended. The const
 * assertion keeps the pair a tuple, so each part has its own type.
 */
function usePretendedLoad() {
  const [isLoading, setIsLoading] = useState(false)
  useEffect(() => {
    if (!isLoading) return
    const timer = setTimeout(() => setIsLoading(false), PRETENDED_LOAD_MS)
    // Stops the timer when the component goes away in the middle of a load.
    return () => clearTimeout(timer)
  }, [isLoading])
  return [isLoading, () => setIsLoading(true)] as const
}

/**
 * Button and overlay share a View of their own, which is the parent that a standard overlay
 * covers.
 */
function OverlayButton({ title, kind }: { title: string; kind: LoadingStateOverlayKind }) {
  const [isLoading, load] = usePretendedLoad()
  return (
    <View>
      <TextButton kind="filledGray" title={title} onPress={load} />
      {isLoading && <LoadingStateOverlay kind={kind} />}
    </View>
  )
}

/** Fails at first, loads on a retry, and fails again on every refresh. */
function FailingList() {
  const [isLoading, load] = usePretendedLoad()
  const [loads, setLoads] = useState(0)
  // The count goes up at the start of a load, not at its end, so the error message changes in the
  // same render that begins loading.
  const onRefresh = () => {
    setLoads(loads + 1)
    load()
  }
  // At 0 loads there is an error and the list counts as empty; at 1 the error is gone; from 2 on
  // it is back, now with content present.
  const errorMessage = loads === 1 ? undefined : "We couldn't refresh this list."
  const { errorScreenOverlay } = useScreenErrorHandling({ errorMessage, isLoading, isEmpty: loads === 0, onRefresh })
  // Only the part that holds text grows with the font scale: 340 at a scale of 1, 450 at 1.5.
  const height = 120 + 220 * usePixelRatioFontScale()
  return (
    <Specimen title="Failed" layout="bleed" style={{ height }}>
      <ScrollView nestedScrollEnabled refreshControl={<RefreshControl refreshing={isLoading} onRefresh={onRefresh} />}>
        <ListItem bodyContent={<Text typography="p2">Walnut side table</Text>} />
      </ScrollView>
      {errorScreenOverlay}
    </Specimen>
  )
}

const styles = StyleSheet.create({
  roomy: { gap: spacings.medium },
})
