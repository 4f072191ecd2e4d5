import { use, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { beginInteraction, runAfterInteractions } from '@/util/interactions'
import { InsideAppDialogContext, type ModalEntry, modalStack, ParentModalContext } from './modalStack'

const isIOS = Platform.OS === 'ios'

/** "dismissing" lasts from the end of the exit animation until iOS reports that its window has gone. */
type Phase = 'hidden' | 'presented' | 'dismissing'

export function useModalLifecycle(isVisible: boolean, onHidden: () => void) {
  const parent = use(ParentModalContext)
  const belongsToAppDialog = use(InsideAppDialogContext)
  const [entry] = useState<ModalEntry>({ parent, belongsToAppDialog })
  const [phase, setPhase] = useState<Phase>('hidden')
  const afterHideStep = useRef<() => void>(undefined)

  // iOS refuses a modal beside one that is open or still closing, and does not try again.
  useLayoutEffect(() => {
    if (!isVisible || phase === 'dismissing') return
    const openWhenClear = () => {
      if (isIOS && !modalStack.isClearFor(entry)) return
      stopWaiting()
      modalStack.open(entry)
      setPhase('presented')
    }
    const stopWaiting = modalStack.subscribe(openWhenClear)
    openWhenClear()
    return () => {
      stopWaiting()
      modalStack.close(entry)
    }
  }, [isVisible, phase, entry])

  const isOnScreen = phase !== 'hidden'
  useEffect(() => {
    if (!isOnScreen) return
    // A window that is unmounted sends no report; it has gone by the next frame.
    return () => void requestAnimationFrame(() => modalStack.removeIfClosing(entry))
  }, [isOnScreen, entry])

  const wasVisible = useRef(false)
  const isWanted = useEffectEvent(() => isVisible)
  const reportHidden = useEffectEvent(onHidden)
  useEffect(() => {
    if (isVisible) wasVisible.current = true
    if (isVisible || !wasVisible.current) return
    const finish = () => {
      wasVisible.current = false
      reportHidden()
      runAfterInteractions(() => {
        const step = afterHideStep.current
        afterHideStep.current = undefined
        step?.()
      })
    }
    // Hidden while it still waited for its turn.
    if (!isOnScreen) return finish()
    const interaction = beginInteraction()
    return () => {
      interaction.end()
      if (!isWanted()) finish()
    }
  }, [isVisible, isOnScreen])

  return {
    entry,
    phase,
    runAfterHide: (step: () => void) => {
      afterHideStep.current = step
    },
    onExited: () => setPhase(isIOS ? 'dismissing' : 'hidden'),
    onDismissed: () => setPhase('hidden'),
  }
}
