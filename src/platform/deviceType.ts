export const DeviceType = { UNKNOWN: 0, PHONE: 1, TABLET: 2, DESKTOP: 3, TV: 4 } as const
export type DeviceType = (typeof DeviceType)[keyof typeof DeviceType]
