import * as z from 'zod/mini'
import { banks } from '../world/banks'
import { Refusal } from '../world/Refusal'
import { writeTime } from '../world/writeTime'
import { id, line } from './inputs'
import { nothing, route } from './route'

const filledText = line.check(z.minLength(1))

/** An account number with only its last four characters readable, which is enough to recognise it. */
const masked = (number: string) => number.slice(-4).padStart(number.length, '*')

export const walletRoutes = [
  route('GET /app/user/bank/card/codes', nothing, () =>
    banks.map(({ code, name, icon }) => ({ code, name, icon })),
  ),

  route('GET /app/user/bank/card/list', nothing, ({ user, world }) =>
    world.bankCards.of(user.id).map(({ createTime, ...card }) => {
      const bank = banks.find(({ code }) => code === card.bankCode)
      return {
        ...card,
        accountNo: masked(card.accountNo),
        createTime: writeTime(createTime),
        updateTime: writeTime(createTime),
        cardType: bank?.cardType,
        bankCodeName: bank?.name,
        bankCodeIcon: bank?.icon,
      }
    }),
  ),

  route(
    'POST /app/user/bank/card/add',
    z.object({
      accountName: filledText,
      // Many people write the number in groups with spaces.
      accountNo: line.check(
        z.overwrite((number) => number.replace(/\s/g, '')),
        z.minLength(1),
      ),
      bankCode: z.string(),
      accountBank: filledText,
    }),
    ({ user, input, world }) => {
      if (!banks.some(({ code }) => code === input.bankCode)) throw new Refusal('请选择卡类型')
      if (world.bankCards.of(user.id).some(({ accountNo }) => accountNo === input.accountNo))
        throw new Refusal('该银行卡已绑定')
      world.bankCards.add(user.id, input)
    },
  ),

  route('POST /app/user/bank/card/delete', z.object({ id }), ({ user, input, world }) =>
    world.bankCards.remove(user.id, input.id),
  ),
]
