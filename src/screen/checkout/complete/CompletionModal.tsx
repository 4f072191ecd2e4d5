import { useIsFocused } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { CloseButton, colors, Modal, TopAppBar } from '@/design'
import { useCheckoutState } from '../checkoutHooks'

type Props = { children: ReactNode; onShown: () => void; onClose: () => void }

/** Covers a completed checkout. It gives way to a screen that opens above, such as a warranty's page. */
export function CompletionModal({ children, onShown, onClose }: Props) {
  const isFocused = useIsFocused()
  const isCompleted = useCheckoutState(({ currentStep }) => currentStep === 'completed')
  return (
    <Modal
      isVisible={!!isCompleted && isFocused}
      style={styles.window}
      onShow={() => runAfterNavigation(onShown)}
      onBackButtonPress={onClose}
    >
      <TopAppBar
        hidesDivider
        start={<CloseButton color={colors.mediumGray} style={styles.close} onPress={onClose} />}
      />
      <SafeAreaView edges={['bottom']} style={styles.content}>
        {children}
      </SafeAreaView>
    </Modal>
  )
}

const styles = StyleSheet.create({
  window: { backgroundColor: colors.white },
  content: { flex: 1 },
  // The glyph itself stands on the margin, not its box.
  close: { marginStart: -5 },
})
