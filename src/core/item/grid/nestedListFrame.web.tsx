import { type ComponentRef, type Ref, useImperativeHandle, useRef } from 'react'
import { type ScrollViewProps, View, type ViewProps } from 'react-native'

type OnMeasured = (x: number, y: number, width: number, height: number) => void
type Handle = { measureLayout(outerList: HTMLElement, onMeasured: OnMeasured): void }

export const renderNestedListFrame = ({ style, onLayout }: ScrollViewProps) => (
  <NestedListFrame style={style} onLayout={onLayout} />
)

/**
 * The web kit measures a nested list from the outer list's visible top instead of the top of its content.
 * The list would take itself to be scrolled twice as far: it would load early and drop the rows on screen.
 */
function NestedListFrame({ ref, ...props }: ViewProps & { ref?: Ref<Handle> }) {
  const view = useRef<ComponentRef<typeof View>>(null)

  useImperativeHandle(
    ref,
    () => ({
      measureLayout(outerList, onMeasured) {
        if (!(view.current instanceof HTMLElement)) return
        const { top, width, height } = view.current.getBoundingClientRect()
        onMeasured(0, top - outerList.getBoundingClientRect().top + outerList.scrollTop, width, height)
      },
    }),
    [],
  )

  return <View ref={view} {...props} />
}
