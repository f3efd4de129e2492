import { server } from '@tests/server'
import { beforeEach, expect, it } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'
import { putObject } from '@/platform/storage/putObject'
import { settings } from '@/settings'

const signIn = (id: string) => Http.changeAuth(server.world.sessions.start(id).token)
beforeEach(() => signIn('1001'))

it('binds a new phone only after the old one was verified, and takes it from whoever had it', async () => {
  const bind = () => Apis.userInfoBindPhone({ phone: '13800000002', code: '1234' })
  await expect(bind()).rejects.toThrow('请先验证原手机号')
  await expect(Apis.userInfoVerifyOriginalPhoneCode({ code: '9999' })).rejects.toThrow('验证码错误')
  await Apis.userInfoVerifyOriginalPhoneCode({ code: '1234' })
  await bind()
  expect((await Apis.userInfoPerson()).phone).toBe('13800000002')
  await expect(Apis.userLoginPassword({ phone: '13800000002', password: 'abc123' })).resolves.toBeTruthy()
  signIn('1002')
  expect((await Apis.userInfoPerson()).phone).toBe('')
  // Whoever was left without a number has no old one to verify.
  await bind()
  expect((await Apis.userInfoPerson()).phone).toBe('13800000002')
})

it('verifies a name by an uploaded card, whatever the request claims', async () => {
  const { token } = await Apis.userLoginPhone({ phone: '13900000000', smsCode: '123456' })
  Http.changeAuth(token)
  await expect(Apis.userMemberInfoOcr({ image: `${server.url}/storage/fen/none.png` })).rejects.toThrow()

  const { storage } = server.world
  const key = storage.issueKey()
  const url = settings.objectUrl(storage.bucket, '', 'card.png')
  await putObject({
    url,
    bucket: storage.bucket,
    key: 'card.png',
    file: new Blob(['card'], { type: 'image/png' }),
    headers: { 'content-type': 'image/png' },
    credentials: { keyId: key.id, keySecret: key.secret, securityToken: key.securityToken },
  })
  const { name, idNumber } = await Apis.userMemberInfoOcr({ image: url })
  const card = { idCardFrontImage: url, idCardBackImage: url, username: name, hasRealName: true as const }
  await expect(Apis.userInfoUpdatePerson({ ...card, idNumber: '123' })).rejects.toThrow('身份信息有误')
  expect((await Apis.userInfoPerson()).hasRealName).toBe(false)
  await Apis.userInfoUpdatePerson({ ...card, idNumber })
  expect((await Apis.userInfoPerson()).hasRealName).toBe(true)
})

it('keeps one default address, and each address to its owner', async () => {
  const [old] = await Apis.userAddressList()
  await Apis.userAddressAdd({ ...old!, id: '', contact: '小明妈妈', isDefault: true, latitude: null })
  const [added] = await Apis.userAddressList()
  expect((await Apis.userAddressList()).filter(({ isDefault }) => isDefault)).toEqual([added])
  expect(await Apis.userAddressDefault()).toMatchObject({ contact: '小明妈妈' })

  await Apis.userAddressDelete({ ids: added!.id })
  expect(await Apis.userAddressDefault()).toBeNull()

  signIn('1004')
  expect(await Apis.userAddressDefault()).toBeNull()
  await expect(Apis.userAddressInfo({ id: added!.id })).rejects.toThrow('记录不存在')
  await expect(Apis.userAddressDelete({ ids: added!.id })).rejects.toThrow('记录不存在')
})

it('changes the pay password only for who knows the old one', async () => {
  const set = (password: string, oldPassword?: string) =>
    Apis.userMemberInfoSetPayPwd({ password, code: '1234', oldPassword })
  await set('111111')
  await expect(set('222222')).rejects.toThrow('原支付密码错误')
  await set('222222', '111111')
  expect((await Apis.userMemberInfoPerson()).isPayPassword).toBe(true)
})

it('tells a balance and points that are the sums of their changes', async () => {
  const sum = (changes: { changeDirection: string; value: number | null }[]) =>
    changes.reduce(
      (all, { changeDirection, value }) => all + (changeDirection === 'ADD' ? value! : -value!),
      0,
    )
  const pages = [1, 2, 3, 4].map((page) => Apis.userBalanceDetailPage({ page, size: 5 }))
  const [first, ...more] = await Promise.all(pages)
  expect([first!.list.length, more[2]!.list.length]).toEqual([5, 0])
  const balance = [first!, ...more].flatMap(({ list }) => list)
  const points = (changeDirection: 'ALL' | 'ADD' | 'SUB') => Apis.userIntegralList({ changeDirection })

  const member = await Apis.userMemberInfoPerson()
  const changed = balance.map((one) => ({ ...one, value: one.balanceValue }))
  expect(sum(changed)).toBeCloseTo(member.supplyBonus!, 5)
  const [all, gained, spent] = await Promise.all([points('ALL'), points('ADD'), points('SUB')])
  const sums = [all, gained, spent].map((list) =>
    sum(list.map((one) => ({ ...one, value: one.integralValue }))),
  )
  expect(sums).toEqual([member.integral, member.totalIntegral, -member.totalExpendIntegral!])
})

it('binds a card once, however its number is written, and tells no more of it than its end', async () => {
  const card = { accountName: '王小明', bankCode: 'ICBC', accountBank: '杭州分行' }
  await Apis.userBankCardAdd({ ...card, accountNo: '6222 0000 1111 2222 333' })
  await expect(Apis.userBankCardAdd({ ...card, accountNo: '6222000011112222333' })).rejects.toThrow('已绑定')
  expect((await Apis.userBankCardList()).map(({ accountNo }) => accountNo)).toEqual([
    '***************2333',
    '************1234',
  ])
})

it('closes an account only once nothing is open, then forgets it and ends its sessions', async () => {
  await expect(Apis.userInfoLogoff()).rejects.toThrow('正在处理的售后')
  signIn('1004')
  const gift = { amount: 1, title: '', bizType: '', orderNo: '' }
  server.world.members.balance.add('1004', gift)
  await expect(Apis.userInfoLogoff()).rejects.toThrow('账户余额尚未结清')
  server.world.members.balance.add('1004', { ...gift, amount: -1 })
  await Apis.userInfoLogoff()
  await expect(Apis.userInfoPerson()).rejects.toMatchObject({ code: 401 })
  await expect(Apis.userLoginPassword({ phone: '13800000004', password: 'abc123' })).rejects.toThrow()
})

it('tells regions level by level, and dictionaries whose ids are longer than a number', async () => {
  const below = async (id: string | 0) =>
    (await Apis.baseCommArea({ type: 1, id })) as { regionName: string; regionCode: string }[]
  expect((await below(0)).length).toBe(34)
  expect((await below('81')).map(({ regionName }) => regionName)).toEqual(['香港岛', '九龙', '新界'])
  expect((await below('33'))[0]).toEqual({ regionName: '杭州市', regionCode: '3301' })
  expect(await below('330106')).toEqual([])

  const { dramaFilterCondition } = await Apis.dictInfoData()
  const [heading, option] = dramaFilterCondition as { id: string; parentId: string | null }[]
  expect(option!.parentId).toBe(heading!.id)
  expect(heading!.id).toHaveLength(19)
})
