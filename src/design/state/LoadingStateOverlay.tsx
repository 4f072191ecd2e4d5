/*
 * Lays a loading sign over content in one of three ways: hopping dots with a label on a card in a
 * dark modal, a spinner in a pale modal, or by default a spinner in a plain view. The kind's name
 * is tested first, then its fullscreen flag. Both modals share the settings in atOnce.
 */
import { StyleSheet, View } from 'react-native'
import { Modal } from '../overlay/Modal'
import { Text } from '../text/Text'
import { colors, withOpacity } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { LoadingState } from './LoadingState'

export type LoadingStateOverlayKind =
  { name: 'standard'; fullscreen?: boolean; hideContent?: boolean } | { name: 'logo'; label: string }

export function LoadingStateOverlay({ kind = { name: 'standard' } }: { kind?: LoadingStateOverlayKind }) {
  if (kind.name === 'logo') {
    return (
      <Modal {...atOnce} style={[styles.center, styles.dark]}>
        <View style={[styles.center, styles.card]}>
          <LoadingState kind="logo" />
          <Text typography="p3" style={styles.label}>
            {kind.label}
          </Text>
        </View>
      </Modal>
    )
  }
  // The content stays half visible under this modal: hideContent is read only for the plain view
  // below.
  if (kind.fullscreen) {
    return (
      <Modal {...atOnce} style={[styles.center, styles.pale]}>
        <LoadingState />
      </Modal>
    )
  }
  // This view fills its parent and not the whole screen, so the parent's size decides what is
  // covered.
  return (
    <View style={[StyleSheet.absoluteFill, styles.center, kind.hideContent ? styles.opaque : styles.pale]}>
      <LoadingState />
    </View>
  )
}

/**
 * Timings of 1 leave the fades next to no time. The modal is always visible while it is rendered,
 * so a caller ends the loading state by no longer rendering the overlay.
 */
const atOnce = { isVisible: true, animationIn: 'fadeIn', animationInTiming: 1, animationOutTiming: 1 } as const

const styles = StyleSheet.create({
  center: { alignItems: 'center', justifyContent: 'center' },
  pale: { backgroundColor: withOpacity(colors.white, 0.5) },
  dark: { backgroundColor: withOpacity(colors.black, 0.5) },
  opaque: { backgroundColor: colors.white },
  card: {
    minWidth: 140,
    minHeight: 124,
    margin: spacings.small,
    paddingTop: 6,
    borderRadius: 12,
    backgroundColor: colors.white,
  },
  label: { textAlign: 'center', paddingHorizontal: spacings.xSmall, paddingBottom: spacings.xSmall },
})
