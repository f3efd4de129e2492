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

/** Asks for the operator's object storage: its addresses, and credentials that are valid for a short time. */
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
