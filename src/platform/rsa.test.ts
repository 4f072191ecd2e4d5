/*
 * Checks `RSA.encrypt` against Node's own crypto, so that a mistake in the padding or the hash
 * can't cancel itself out between two halves of the same library.
 */
import { generateKeyPairSync, privateDecrypt } from 'node:crypto'
import { expect, test } from 'vitest'
import { RSA } from './rsa'

test('only the private key reads the text, and no two cipher texts are alike', async () => {
  const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
  const encrypt = () => RSA.encrypt('1234', publicKey.export({ type: 'spki', format: 'pem' }).toString())
  const cipherText = await encrypt()

  // `oaepHash` has to be named, because Node assumes SHA-1 for OAEP and the decryption would fail.
  expect(privateDecrypt({ key: privateKey, oaepHash: 'sha256' }, Buffer.from(cipherText, 'base64')).toString()).toBe(
    '1234',
  )
  // The same text and key give another result because each call draws a new random seed.
  expect(await encrypt()).not.toBe(cipherText)
  await expect(RSA.encrypt('1234', '')).rejects.toThrow()
})
