/** With its line. */
export const TOP_TAB_BAR_HEIGHT = 45
