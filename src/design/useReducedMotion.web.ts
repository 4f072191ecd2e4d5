/**
 * Read once as the module loads: a later change of the setting shows after a reload.
 */
const isReduced = matchMedia('(prefers-reduced-motion: reduce)').matches

export const useReducedMotion = () => isReduced
