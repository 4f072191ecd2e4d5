export const browserFontScale: number | undefined = undefined

/** Props of a view whose gesture detectors would keep a finger from scrolling in the browser. */
export const scrollsUnderFinger: object = {}
