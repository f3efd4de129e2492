import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { settings } from '@/settings'

const UploadSts = z.object({
  ossEndpoint: z.string(),
  bucketName: z.string(),
  AccessKeyId: z.string(),
  AccessKeySecret: z.string(),
  SecurityToken: z.string(),
})

/** The operator's object storage, with a key to it that holds for a while. */
export async function storageAccess(options: CallOptions) {
  const sts = z.parse(UploadSts, await Apis.baseCommUploadSts(options))
  return {
    bucket: sts.bucketName,
    urlOf: (key: string) => settings.objectUrl(sts.bucketName, sts.ossEndpoint, key),
    credentials: {
      keyId: sts.AccessKeyId,
      keySecret: sts.AccessKeySecret,
      securityToken: sts.SecurityToken,
    },
  }
}
