import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto'

export { getRandomBytes, randomUUID } from 'expo-crypto'

/** In lower-case hexadecimal digits. */
export const sha256 = (text: string) => digestStringAsync(CryptoDigestAlgorithm.SHA256, text)
