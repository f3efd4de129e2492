import { toast } from '@/design/overlay/feedback'

export const PHONE_LENGTH = 11

/** Checks whether a text can be a phone number. If it can't, the user is told. */
export function checkPhone(phone: string): boolean {
  const isWhole = phone.length === PHONE_LENGTH
  if (!isWhole) toast('请输入正确的手机号码')
  return isWhole
}
