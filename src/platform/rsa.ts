import forge from 'node-forge/lib/forge'
import 'node-forge/lib/pem'
import 'node-forge/lib/rsa'
import 'node-forge/lib/sha256'
import { getRandomBytes } from './crypto'

export const RSA = {
  /** RSA-OAEP with SHA-256, as base64. The key is PEM text. */
  async encrypt(text: string, publicKey: string) {
    const [pem] = forge.pem.decode(publicKey)
    const key = forge.pki.publicKeyFromAsn1(forge.asn1.fromDer(pem?.body ?? ''))
    const md = forge.md.sha256.create()
    // The library finds no secure source of randomness on a phone by itself.
    const seed = String.fromCharCode(...getRandomBytes(md.digestLength))
    return forge.util.encode64(key.encrypt(forge.util.encodeUtf8(text), 'RSA-OAEP', { md, seed }))
  },
}
