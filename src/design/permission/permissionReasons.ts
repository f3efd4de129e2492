/*
 * Holds the title and reason that explainAndRequest shows before it asks; a permission without an
 * entry makes it throw there, so the request ends in false without a dialog.
 */
import type { Permission } from '@/platform/permissions'

interface Explanation {
  title: string
  rationale: string
}

/** Why the application wants a permission. */
export const permissionReasons: Partial<Record<Permission, Explanation>> = {
  camera: {
    title: '需要相机权限',
    rationale: '为了拍摄照片以及识别二维码，我们需要访问您的相机。我们不会存储或滥用您的相机数据。',
  },
  storage: {
    title: '需要存储权限',
    rationale: '为了保存图片到相册和上传文件，我们需要访问您的存储空间。',
  },
  microphone: {
    title: '需要麦克风权限',
    rationale: '为了进行语音通话和语音输入，我们需要访问您的麦克风。',
  },
  photos: {
    title: '需要相册权限',
    rationale: '为了从相册中选取图片用于头像上传，我们需要访问您的相册。',
  },
}
