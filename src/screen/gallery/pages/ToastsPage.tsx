import { useState } from 'react'
import { ToastBody } from '@/core/ui/toast/ToastBody'
import { useToast } from '@/core/ui/toast/useToast'
import { colors, Text, TextButton } from '@/design'
import { Specimen } from '../Specimen'

/**
 * Offers a button for each way of calling showToast: plain text, an action, a custom body and a
 * raised position. The undo action counts its presses in local state, and the line below the
 * buttons shows the count.
 */
export function ToastsPage() {
  const { showToast } = useToast()
  const [undos, setUndos] = useState(0)
  // The updater form matters because a toast can outlive the render that made it; a captured count
  // would then be out of date.
  const undo = { label: 'Undo', onPress: () => setUndos((count) => count + 1) }
  const check = { kind: 'checkmark_outline_24', color: colors.white } as const

  // The keys serve as button titles and React keys, so they must differ.
  const examples = {
    'Plain text': () => showToast('Link copied'),
    'With an action': () => showToast('Removed from your likes', 'dark', { data: { cta: undo, close: true } }),
    'With a title and an icon': () =>
      showToast(<ToastBody icon={check} title="Offer sent" message="Your 12 likers have 24 hours to accept it." />),
    'Above a bottom bar': () => showToast('Added to your cart', 'dark', undefined, 60),
  }
  return (
    <Specimen title="Toasts">
      {Object.entries(examples).map(([title, show]) => (
        <TextButton key={title} kind="filledGray" title={title} onPress={show} />
      ))}
      <Text typography="p4" color="mediumGray">
        Times undone: {undos}
      </Text>
    </Specimen>
  )
}
