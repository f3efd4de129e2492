import { preferences } from './preferences/preferences'

const KEY = 'biometric_credential'

/** Checks by fingerprint or face that the phone's owner is using it. Works only on pages with a secure address. */
export const biometrics = {
  async isSupported(): Promise<boolean> {
    const { PublicKeyCredential: credentials } = globalThis
    return (await credentials?.isUserVerifyingPlatformAuthenticatorAvailable()) ?? false
  },

  /** Answers whether the phone has recognised its owner; false too if they have declined. */
  async authenticate(): Promise<boolean> {
    try {
      const known = preferences.get<string>(KEY)
      const credential = await (known ? verify(known) : enrol())
      if (credential) preferences.set(KEY, credential.id)
      return credential !== null
    } catch (error) {
      if (!(error instanceof DOMException)) throw error
      console.warn('Asking for finger or face:', error)
      return false
    }
  },
}

const challenge = () => crypto.getRandomValues(new Uint8Array(32))

/**
 * Makes the key that later checks use. The phone asks for finger or face for that too, so the first check ends here.
 */
const enrol = () =>
  navigator.credentials.create({
    publicKey: {
      challenge: challenge(),
      rp: { name: document.title },
      user: { id: challenge(), name: document.title, displayName: document.title },
      pubKeyCredParams: [
        { type: 'public-key', alg: -7 },
        { type: 'public-key', alg: -257 },
      ],
      authenticatorSelection: { authenticatorAttachment: 'platform', userVerification: 'required' },
    },
  })

const verify = (id: string) =>
  navigator.credentials.get({
    publicKey: {
      challenge: challenge(),
      allowCredentials: [{ type: 'public-key', id: bytesOf(id) }],
      userVerification: 'required',
    },
  })

/** A credential's id is written in the alphabet for addresses. */
const bytesOf = (id: string) =>
  Uint8Array.from(atob(id.replaceAll('-', '+').replaceAll('_', '/')), (character) => character.charCodeAt(0))
