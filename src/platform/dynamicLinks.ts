import { createStandIn } from './stand-in/standIn'

export type DynamicLink = { url: string }

const standIn = createStandIn<{ link: DynamicLink }>('dynamicLinks')

export const dynamicLinks = {
  getInitialLink: () => standIn.ask<DynamicLink | undefined>('getInitialLink', undefined, { succeed: () => undefined }),
  onLink: (listener: (link: DynamicLink) => void) => standIn.on('link', listener),
}
