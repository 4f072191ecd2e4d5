import { type SyntheticEvent, useSyncExternalStore } from 'react'
import { Pressable, ScrollView, StyleSheet, View } from 'react-native'
import { colors, spacings, Text, TextButton, withOpacity } from '@/design'
import { getFirstAlert, removeAlert, subscribeToAlerts } from '@/platform/alertQueue'
import type { AlertContent } from '@/platform/alertTypes'

export function AlertHost() {
  const alert = useSyncExternalStore(subscribeToAlerts, getFirstAlert)
  return alert ? <DrawnAlert alert={alert} /> : null
}

// The browser's top layer lies above every modal, whenever that was mounted, and keeps the focus inside.
const raise = (dialog: HTMLDialogElement | null) => dialog?.showModal()

function DrawnAlert({ alert }: { alert: AlertContent }) {
  const { title, message, buttons, options } = alert
  const isStacked = buttons.length > 2

  function close(then?: () => void) {
    removeAlert(alert)
    then?.()
  }

  function dismiss(event: Pick<SyntheticEvent, 'preventDefault'>) {
    event.preventDefault()
    if (options.cancelable) close(options.onDismiss)
  }

  return (
    <dialog
      ref={raise}
      role="alertdialog"
      aria-label={title || message}
      style={overlay}
      // The second click of a double click on the button that asked would answer the question.
      onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
      onKeyDown={(event) => event.key === 'Escape' && dismiss(event)}
    >
      <Pressable aria-hidden tabIndex={-1} style={StyleSheet.absoluteFill} onPress={dismiss} />
      <ScrollView style={styles.card} contentContainerStyle={styles.content}>
        {title !== '' && (
          <Text typography="h4" style={styles.centered}>
            {title}
          </Text>
        )}
        {!!message && (
          <Text typography="p2" style={styles.centered}>
            {message}
          </Text>
        )}
        <View style={[styles.buttons, isStacked && styles.stacked]}>
          {buttons.map(({ text = '', style, onPress }) => (
            <View key={text} style={!isStacked && styles.share}>
              <TextButton kind={kindOf(style, buttons.length)} title={text} onPress={() => close(onPress)} />
            </View>
          ))}
        </View>
      </ScrollView>
    </dialog>
  )
}

const overlay = {
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  width: '100%',
  height: '100%',
  maxWidth: 'none',
  maxHeight: 'none',
  padding: 0,
  border: 0,
  background: withOpacity(colors.black, 0.44),
}

function kindOf(style: string | undefined, buttonCount: number) {
  if (style === 'cancel' && buttonCount > 1) return 'filledGray'
  // Beside another action, the one that destroys must not look the same.
  return style === 'destructive' && buttonCount > 2 ? 'outlinedPrimary' : 'filledPrimary'
}

const styles = StyleSheet.create({
  card: {
    flexGrow: 0,
    width: 336,
    maxWidth: '90%',
    maxHeight: '90%',
    borderRadius: 8,
    backgroundColor: colors.white,
  },
  content: { padding: spacings.standard, gap: spacings.tiny },
  centered: { textAlign: 'center' },
  // Two buttons share the row, and stack once large text no longer fits in a half.
  buttons: { flexDirection: 'row', flexWrap: 'wrap-reverse', gap: spacings.xxSmall, marginTop: spacings.xSmall },
  stacked: { flexDirection: 'column-reverse', flexWrap: 'nowrap' },
  share: { flexGrow: 1, minWidth: '47%', maxWidth: '100%' },
})
