export const everywhere = () => null
