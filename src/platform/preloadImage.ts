import { preload } from 'react-dom'

/** In the browser only. Unlike a new `Image`, it asks at once and not when the running script has ended. */
export const preloadImage = (url: string) => preload(url, { as: 'image' })
