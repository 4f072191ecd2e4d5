export const isSamsungAndroid13 = () => false
