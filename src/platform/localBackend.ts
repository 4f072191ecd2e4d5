import Constants from 'expo-constants'

// A phone finds the local backend on the machine that served its bundle.
const host = Constants.expoConfig?.hostUri?.split(':')[0] ?? 'localhost'

export const localBackendOrigin = () => `http://${host}:4000`
