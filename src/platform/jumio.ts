import { noop } from '@/util/values'
import { standInControl } from './stand-in/control'
import { createStandIn } from './stand-in/standIn'

type Events = { EventResult: unknown; EventError: unknown }

export const JumioErrorCode = { CANCELLED: 'G000000', NO_CAMERA_ACCESS: 'H000000' }

const standIn = createStandIn<Events>('jumio')

const endWith = (event: keyof Events, data: unknown) => () => void standInControl.emit(`jumio.${event}`, data)

export const JumioMobileSDK = {
  initialize: (_token: string, datacenter: string) => standIn.ask('initialize', { datacenter }, { succeed: noop }),

  setupCustomizations: (colors: Record<string, string>) =>
    standIn.ask('setupCustomizations', colors, { succeed: noop }),

  /** The run's outcome comes as an event, a cancellation as an error event. */
  start: () =>
    standIn.ask('start', undefined, {
      succeed: endWith('EventResult', { workflowId: `sim.workflow.${Date.now()}` }),
      refuse: endWith('EventError', { errorCode: JumioErrorCode.NO_CAMERA_ACCESS, errorMessage: 'No camera access.' }),
      cancel: endWith('EventError', { errorCode: JumioErrorCode.CANCELLED, errorMessage: 'Cancelled by the user.' }),
    }),

  isRooted: () => standIn.ask<boolean>('isRooted', undefined, { succeed: () => false }),

  addListener: standIn.on,
}
