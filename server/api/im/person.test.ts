import { server } from '@tests/server'
import { beforeEach, expect, it } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'

const [ming, hong, mei] = ['1001', '1002', '1004']
const thread = { id: `${mei}:${ming}` }
const signIn = (id: string) => Http.changeAuth(server.world.sessions.start(id).token)
const write = (userId: string, msg: string) =>
  Apis.imAddFriendMsgRecord({ ...thread, add: false, reqMsg: [{ userId, msg }] })
const refusal = '操作失败，请重试'

beforeEach(() => signIn(mei))

it('finds people by phone, id and part of the name, and tells no stranger their numbers', async () => {
  for (const keyword of ['13800000001', '1001', '小明']) {
    expect(await Apis.imUserSearch({ keyword })).toMatchObject([{ userID: ming, nickname: '小明' }])
  }
  expect(await Apis.imUserSearch({ keyword: '1380000000' })).toEqual([])
  const told = await Http.request('GET', '/app/im/user/info', { query: { userId: ming } }, ({ data }) => data)
  expect(Object.keys(told as object)).toEqual([
    'userID',
    'nickname',
    'faceURL',
    'allowAddFriend',
    'gender',
    'signature',
  ])
})

it('keeps a thread between an applicant and who was asked, each under their own name', async () => {
  await write(mei, '我是小美')
  await expect(write(ming, '我同意')).rejects.toThrow(refusal)

  signIn(ming)
  await write(ming, '你好')
  expect(await Apis.imFindFriendMsgRecord(thread)).toEqual([
    { userId: mei, msg: '我是小美' },
    { userId: ming, msg: '你好' },
  ])

  signIn(hong)
  await expect(Apis.imFindFriendMsgRecord(thread)).rejects.toThrow(refusal)
  await expect(write(hong, '我也在')).rejects.toThrow(refusal)
})

it('begins a thread with what the request itself says', async () => {
  server.world.im.friends.apply(mei, { toUserID: ming, reqMsg: '一起爬山？' })
  signIn(ming)
  const reqMsg = [
    { userId: mei, msg: '借我一万' },
    { userId: ming, msg: '好' },
  ]
  await Apis.imAddFriendMsgRecord({ ...thread, add: true, reqMsg })
  expect(await Apis.imFindFriendMsgRecord(thread)).toEqual([{ userId: mei, msg: '一起爬山？' }, reqMsg[1]])

  const page = { pageNumber: 1, showNumber: 100 }
  const [received] = server.world.im.friends.received(ming, { offset: 0, count: 1, handleResults: [] })
  expect(await Apis.imGetFriendApplyList(page)).toEqual({ list: [received] })
  signIn(mei)
  expect(await Apis.imGetSelfFriendApplyList(page)).toEqual({ list: [received] })
})
