export const browserFontScale: number | undefined = undefined
