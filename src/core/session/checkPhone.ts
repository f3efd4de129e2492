import { toast } from '@/design/overlay/feedback'

export const PHONE_LENGTH = 11

/** Whether it can be a phone's number; says so if it can't. */
export function checkPhone(phone: string): boolean {
  const isWhole = phone.length === PHONE_LENGTH
  if (!isWhole) toast('请输入正确的手机号码')
  return isWhole
}
