import { noop } from '@/util/values'

/** Keeps the finger that is down from scrolling, until the result is called. On a phone an active gesture does that. */
export const lockPageScroll = () => noop
