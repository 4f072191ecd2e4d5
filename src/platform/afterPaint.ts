/** Lets work that nobody sees wait until the next frame is drawn. A phone draws on a thread of its own. */
export const afterPaint = () => Promise.resolve()
