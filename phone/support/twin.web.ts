export const everywhere = () => null
export const onlyInBrowser = () => null
