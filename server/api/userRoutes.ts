import * as z from 'zod/mini'
import type { Account } from '../world/accounts'
import { closeAccount } from '../world/closeAccount'
import { idNumberOf } from '../world/idNumber'
import { Refusal } from '../world/Refusal'
import { line } from './inputs'
import { nothing, route } from './route'

const profileChange = z.strictObject({
  nickName: z.optional(z.string().check(z.minLength(1), z.maxLength(30))),
  signature: z.optional(z.string().check(z.maxLength(500))),
  gender: z.optional(z.union([z.literal(1), z.literal(2)])),
  avatarUrl: z.optional(line.check(z.regex(/^(https?:\/)?\//))),
})
const identity = z.object({
  idCardFrontImage: line.check(z.minLength(1)),
  idCardBackImage: line.check(z.minLength(1)),
  username: line,
  idNumber: line,
})

export const userRoutes = [
  route('GET /app/user/info/person', nothing, ({ user }) => userView(user)),

  // Whether somebody's name is verified is decided here, whatever the request says.
  route(
    'POST /app/user/info/updatePerson',
    z.union([identity, profileChange]),
    ({ user, input, world: { accounts } }) =>
      'idNumber' in input
        ? accounts.verifyName(user.id, input.username, input.idNumber)
        : accounts.change(user.id, input),
  ),

  route('POST /app/user/info/logoff', nothing, ({ user, world }) => closeAccount(world, user.id)),

  route(
    'POST /app/user/feedback',
    z.object({ content: z.string().check(z.minLength(1), z.maxLength(10_000)) }),
    ({ user, input, world }) => void world.feedback.add(user.id, input),
  ),

  route('POST /app/user/info/sendOriginalPhoneCode', nothing, ({ user, world }) => {
    world.accounts.sendCode(user.phone)
    return true
  }),

  route(
    'POST /app/user/info/verifyOriginalPhoneCode',
    z.object({ code: z.string() }),
    ({ session, input, world }) => {
      world.accounts.checkCode(input.code)
      session.phoneVerified = true
      return true
    },
  ),

  route(
    'POST /app/user/info/bindPhone',
    z.object({ phone: z.string(), code: z.string() }),
    ({ user, session, input, world }) => {
      if (user.phone && !session.phoneVerified) throw new Refusal('请先验证原手机号')
      world.accounts.bindPhone(user.id, input.phone, input.code)
      session.phoneVerified = false
    },
  ),

  route(
    'POST /app/user/info/updatePassword',
    z.object({ password: line, code: line }),
    ({ user, input, world }) => world.accounts.setPassword(user.id, input.password, input.code),
  ),

  route(
    'POST /app/user/member/info/setPayPwd',
    z.object({ password: line, code: line, oldPassword: z.optional(z.string()) }),
    ({ user, input, world }) =>
      world.accounts.setPayPassword(user.id, input.password, input.code, input.oldPassword),
  ),

  // This server can't read photos: it answers the user's own data for every card that was really uploaded.
  route('POST /app/user/member/info/ocr', z.object({ image: z.string() }), ({ user, input, world }) => {
    if (!world.storage.at(input.image)) throw new Refusal('图片无法识别，请重新上传')
    return { name: user.username || user.nickName, idNumber: idNumberOf(user.id) }
  }),
]

const userView = (user: Account) => ({
  id: user.id,
  unionid: null,
  avatarUrl: user.avatarUrl,
  nickName: user.nickName,
  username: user.username,
  referralCode: `YB${user.id}`,
  signature: user.signature,
  phone: user.phone,
  gender: user.gender,
  status: 1,
  birthday: null,
  hasRealName: user.hasRealName,
  cityName: '',
  hasPassword: user.password !== '',
})
