/*
 * Makes a swipeable row component whose instances share one `open` variable, through which a row
 * being dragged open closes the one before it. Each component that calls the hook gets its own
 * pair, so separate lists don't close each other's rows.
 */
import { useRef, useState } from 'react'
import ReanimatedSwipeable, {
  type SwipeableMethods,
  type SwipeableProps,
} from 'react-native-gesture-handler/ReanimatedSwipeable'
import { ignoreClickAfterDrag } from '@/platform/dragClick'

type Props = Pick<SwipeableProps, 'children' | 'renderRightActions'>

/** Rows that uncover actions at their end. Opening one closes the others of its list. */
export function useAutoCloseableSwipeables() {
  // Created once per mount: a new component type on each render would remount every row.
  const [swipeables] = useState(createSwipeables)
  return swipeables
}

function createSwipeables() {
  let open: SwipeableMethods | null = null

  function AutoClosableSwipeable(props: Props) {
    const row = useRef<SwipeableMethods>(null)

    function takeTurn() {
      ignoreClickAfterDrag()
      // Dragging the row that is already held as open must not close it.
      if (open !== row.current) open?.close()
      open = row.current
    }

    return (
      <ReanimatedSwipeable
        {...props}
        ref={row}
        overshootRight={false}
        onSwipeableOpenStartDrag={takeTurn}
        onSwipeableCloseStartDrag={ignoreClickAfterDrag}
      />
    )
  }

  return { AutoClosableSwipeable }
}
