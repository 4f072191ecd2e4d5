import { type ComponentRef, type ReactNode, type RefObject, useEffect, useRef, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { runAfterInteractions } from '@/util/interactions'
import { Modal } from '../overlay/Modal'
import { colors } from '../tokens/colors'
import type { Rect } from './placeBeside'
import { TooltipBubble, type TooltipContentProps } from './TooltipBubble'

export const PopoverPlacement = { AUTO: 'auto', TOP: 'top', BOTTOM: 'bottom' } as const
export const PopoverMode = { TOOLTIP: 'tooltip', RN_MODAL: 'rn-modal' } as const

const FADE_MS = 150

type ViewRef = RefObject<ComponentRef<typeof View> | null>

type Props = TooltipContentProps & {
  isVisible?: boolean
  /** What the bubble points at: a view, or a rectangle in the window. Without it, the children. */
  from?: ViewRef | Rect
  children?: ReactNode
  placement?: (typeof PopoverPlacement)[keyof typeof PopoverPlacement]
  /** The plain mode leaves the screen usable and is drawn where it is mounted: mount it after what it shall cover. */
  mode?: (typeof PopoverMode)[keyof typeof PopoverMode]
  /** 0 keeps it open. A new `onRequestClose` starts the time anew. */
  timeout?: number
  onCloseComplete?: () => void
}

export function Tooltip({
  isVisible = false,
  from,
  children,
  placement = PopoverPlacement.AUTO,
  mode = PopoverMode.TOOLTIP,
  timeout = 5000,
  onCloseComplete,
  ...content
}: Props) {
  const isModal = mode === PopoverMode.RN_MODAL
  const { onRequestClose } = content
  const childrenRef: ViewRef = useRef(null)
  const wasVisible = useRef(isVisible)

  useEffect(() => {
    if (!isVisible || timeout <= 0) return
    const timer = setTimeout(onRequestClose, timeout)
    return () => clearTimeout(timer)
  }, [isVisible, timeout, onRequestClose])

  useEffect(() => {
    if (wasVisible.current && !isVisible && !isModal) onCloseComplete?.()
    wasVisible.current = isVisible
  }, [isVisible, isModal, onCloseComplete])

  const layer = <WindowLayer from={from ?? childrenRef} placement={placement} {...content} />
  return (
    <>
      {children && (
        <View ref={childrenRef} collapsable={false}>
          {children}
        </View>
      )}
      {isModal ? (
        <Modal
          isVisible={isVisible}
          hasBackdrop
          backdropColor={colors.transparent}
          animationIn="fadeIn"
          animationOut="fadeOut"
          animationInTiming={FADE_MS}
          animationOutTiming={FADE_MS}
          onBackdropPress={onRequestClose}
          onBackButtonPress={onRequestClose}
          onModalHide={onCloseComplete}
        >
          {layer}
        </Modal>
      ) : (
        isVisible && layer
      )}
    </>
  )
}

type LayerProps = TooltipContentProps & Required<Pick<Props, 'from' | 'placement'>>

/** Begins in the window's corner wherever it is mounted, so that the bubble can be placed in window coordinates. */
function WindowLayer({ from, placement, ...content }: LayerProps) {
  const { width } = useWindowDimensions()
  const originRef: ViewRef = useRef(null)
  const [origin, setOrigin] = useState<{ x: number; y: number }>()
  const [measured, setMeasured] = useState<Rect>()
  const anchor = 'current' in from ? measured : from

  const measure = () => {
    originRef.current?.measureInWindow((x, y) => setOrigin({ x, y }))
    if ('current' in from) from.current?.measureInWindow((x, y, width, height) => setMeasured({ x, y, width, height }))
  }

  return (
    // While the screen still slides in, everything on it stands beside its place.
    <View ref={originRef} collapsable={false} style={styles.origin} onLayout={() => void runAfterInteractions(measure)}>
      {origin && anchor && (
        <View style={[styles.layer, { left: -origin.x, top: -origin.y, width }]}>
          <TooltipBubble anchor={anchor} side={placement === 'auto' ? undefined : placement} {...content} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  origin: { position: 'absolute', inset: 0, zIndex: 1, pointerEvents: 'box-none' },
  // Ends with its parent: any lower, and a browser could scroll the whole screen.
  layer: { position: 'absolute', bottom: 0, pointerEvents: 'box-none' },
})
