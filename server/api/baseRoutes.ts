import * as z from 'zod/mini'
import { dictionaryEntries } from '../world/dictionaries'
import { own } from '../world/own'
import { Refusal } from '../world/Refusal'
import { regionsBelow } from '../world/regions'
import { id, line, text } from './inputs'
import { nothing, openRoute, route } from './route'

export const baseRoutes = [
  openRoute('GET /app/base/comm/param', z.object({ key: z.string() }), ({ input, world: { parameters } }) => {
    const value = own(parameters, input.key)
    if (value === undefined) throw new Refusal('参数不存在')
    return typeof value === 'string' ? value : JSON.stringify(value)
  }),

  // The code of the region above says all; `type` only repeats which level is asked for.
  route('GET /app/base/comm/area', z.object({ id }), ({ input }) =>
    regionsBelow(input.id).map(({ name, code }) => ({ regionName: name, regionCode: code })),
  ),

  openRoute('GET /app/base/comm/uploadSts', nothing, ({ world }) => {
    const { id, secret, securityToken, end } = world.storage.issueKey()
    return {
      // The application's settings say how an object's address is made of these two.
      ossEndpoint: 'storage.local',
      bucketName: world.storage.bucket,
      AccessKeyId: id,
      AccessKeySecret: secret,
      SecurityToken: securityToken,
      Expiration: new Date(end).toISOString(),
    }
  }),

  openRoute('GET /app/dict/info/data', nothing, () => dictionaryEntries),

  openRoute('GET /app/app/version/info', nothing, ({ world: { version, storage }, origin }) => {
    const { objectKey, ...told } = version
    return { ...told, downloadUrl: `${origin}/storage/${storage.bucket}/${encodeURIComponent(objectKey)}` }
  }),

  openRoute(
    'POST /app/app/version/device/report',
    z.object({
      userId: text,
      deviceId: line,
      deviceModel: text,
      cid: text,
      deviceBrand: text,
      osType: text,
      osVersion: text,
      appVersion: text,
      networkType: text,
      platform: text,
      deviceToken: text,
    }),
    ({ user, input, world }) => {
      // The owner of the device is the user of the token, whatever the request says.
      world.devices.set(input.deviceId, { ...input, userId: user?.id ?? '' })
    },
  ),
]
