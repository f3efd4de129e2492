import { Http } from '@/api/Http'
import { DataSp } from '@/im_common/preferences/DataSp'
import { type ImDevice, ownDevice } from './imDevice'
import { server } from './server'

/** The application's own phone belongs to this person: his requests, his messages, and what it remembers of him. */
export async function signIn(userID: string): Promise<ImDevice> {
  const { token, imToken } = server.world.sessions.start(userID)
  Http.changeAuth(token)
  DataSp.loginCertificate = { userID, imToken }
  const phone = await ownDevice()
  await phone.enter(userID)
  return phone
}
