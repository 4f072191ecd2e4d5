import { noop } from '@/util/values'
import type { haptics as phoneHaptics } from './haptics'

export const haptics: typeof phoneHaptics = { lightImpact: noop, success: noop }
