import Constants from 'expo-constants'
import { NativeModules } from 'react-native'

// A phone finds the local backend on the machine that served its bundle. Only Expo Go is told that machine's name.
const bundleAddress: string | undefined = NativeModules.SourceCode?.getConstants().scriptURL
const host =
  Constants.expoConfig?.hostUri?.split(':')[0] ?? bundleAddress?.match(/^https?:\/\/([^/:]+)/)?.[1] ?? 'localhost'

export const localBackendOrigin = () => `http://${host}:4000`
