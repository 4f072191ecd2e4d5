import { useDeferredValue } from 'react'

/** The first frame answers the tap with photo, title and price alone; all else waits until it is drawn. */
export const useIsFirstFrame = () => useDeferredValue(false, true)
