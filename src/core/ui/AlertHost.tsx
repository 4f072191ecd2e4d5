/** Draws alerts in the browser. A phone has its own. */
export const AlertHost = () => null
