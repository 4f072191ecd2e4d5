/*
 * Asks `standIn` in place of a settings page; a failure is logged, so callers needn't catch.
 */
import { Logger } from '@/util/logger'
import { noop } from '@/util/values'
import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('appSettings')

export const openAppSettings = (): Promise<void> => standIn.ask('open', undefined, { succeed: noop }).catch(Logger.warn)
