import { startTransition, useEffect, useState } from 'react'
import { afterPaint } from '@/platform/afterPaint'

/** The first frame answers the tap with photo, title and price alone; all else waits until it is drawn. */
export function useIsFirstFrame() {
  const [isFirstFrame, setIsFirstFrame] = useState(true)
  useEffect(() => {
    afterPaint().then(() => startTransition(() => setIsFirstFrame(false)))
  }, [])
  return isFirstFrame
}
