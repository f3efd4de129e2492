import { nothing, openRoute } from './route'

export const baseRoutes = [
  openRoute('GET /app/base/comm/uploadSts', nothing, ({ world }) => {
    const { id, secret, securityToken, end } = world.storage.issueKey()
    return {
      // The application is told by its settings how an object's address is made of these two.
      ossEndpoint: 'storage.local',
      bucketName: world.storage.bucket,
      AccessKeyId: id,
      AccessKeySecret: secret,
      SecurityToken: securityToken,
      Expiration: new Date(end).toISOString(),
    }
  }),
]
