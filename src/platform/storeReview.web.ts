import { noop } from '@/util/values'
import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('storeReview')

export const requestStoreReview = () => standIn.ask('requestStoreReview', undefined, { succeed: noop })

export const getStoreUrl = () => standIn.ask<string | undefined>('getStoreUrl', undefined, { succeed: () => undefined })
