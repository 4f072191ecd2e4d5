import { manufacturer, osVersion } from 'expo-device'

export const isSamsungAndroid13 = () => manufacturer?.toLowerCase() === 'samsung' && !!osVersion?.startsWith('13')
