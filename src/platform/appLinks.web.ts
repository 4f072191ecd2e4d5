import type { appLinks as phoneLinks } from './appLinks'
import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn<{ url: string }>('appLinks')

export const appLinks: typeof phoneLinks = {
  // As a web address, a path outside the link table would open as a page: this app, again and again.
  async getInitialURL() {
    const { pathname } = window.location
    // The page's own switch (public/index.html) is no part of a link.
    const search = window.location.search.replace(/[?&]window$/, '')
    return pathname === '/' && !search ? undefined : `vendaro://app${pathname}${search}`
  },

  onURL: (listener) => standIn.on('url', listener),
}
