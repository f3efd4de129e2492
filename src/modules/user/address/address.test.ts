import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Region } from '@/api/records/user/Region'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { AddressController } from './AddressController'
import { AddressEditController } from './AddressEditController'
import { RegionChoice } from './RegionChoice'

beforeEach(() => signIn())

it('answers the address that is tapped, but only whoever waits for one', async () => {
  const picker = await openPage(AddressController, '/user/address', { id: '' })
  const { closed } = nav.top!
  await when(() => picker.addresses.value !== null)
  const [, office] = picker.addresses.value!
  picker.selectAddress(office!)
  expect(await closed).toEqual(office)

  const list = await openPage(AddressController, '/user/address')
  await when(() => list.addresses.value !== null)
  list.selectAddress(list.addresses.value![0]!)
  expect(nav.top!.name).toBe('/user/address')
})

it.each([
  [{ contact: ' ' }, '请填写收货人'],
  [{ phone: '' }, '请填写手机号'],
  [{ phone: '1380000000' }, '请填写正确的手机号'],
  [{ province: '', city: '', district: '' }, '请选择地区'],
  [{ address: '' }, '请填写详细地址'],
])('does not save an address with %o', async (change, text) => {
  const { id } = server.world.addresses.of('1001')[0]!
  const editor = await openPage(AddressEditController, '/user/address/edit', { id })
  await editor.save()
  await when(() => editor.address !== null)
  Object.assign(editor.address!, change)
  await editor.save()
  expect(feedback.shown?.text).toBe(text)
  expect(nav.top!.name).toBe('/user/address/edit')
})

it('adds an address once, though the first answer was lost', async () => {
  const editor = await openPage(AddressEditController, '/user/address/edit')
  editor.setRegions([{ regionName: '北京市', regionCode: '11' }])
  Object.assign(editor.address!, { contact: '小明', phone: '138 0000 0001', address: '长安街1号' })
  const before = server.world.addresses.of('1001').length
  server.switches.lose('/api/app/user/address/add', { times: 1 })
  await expect(editor.save()).rejects.toThrow()
  await editor.save()
  expect(server.world.addresses.of('1001')).toHaveLength(before + 1)
})

it('takes a region with fewer levels, and opens on it again', async () => {
  const editor = await openPage(AddressEditController, '/user/address/edit')
  const regions = [
    { regionName: '广东省', regionCode: '44' },
    { regionName: '东莞市', regionCode: '4419' },
  ]
  editor.setRegions(regions)
  expect(editor.address).toMatchObject({ district: '', regionCode: '44,4419', isDefault: true })
  expect(editor.regions).toEqual(regions)
  editor.address!.regionCode = '44'
  expect(editor.regions).toEqual([])
})

it('asks for a region level by level, and stays where a level fails to come', async () => {
  const done = vi.fn<(regions: Region[]) => void>()
  const choice = new RegionChoice([], done)
  const undo = server.switches.fail('/api/app/base/comm/area')
  await choice.start()
  expect([choice.groups, choice.failure]).toEqual([null, expect.any(Error)])
  undo()
  await choice.start()
  const find = (name: string) =>
    choice.groups!.flatMap(({ regions }) => regions).find(({ regionName }) => regionName === name)!
  expect(choice.groups!.find(({ letter }) => letter === 'C')?.regions).toEqual([find('重庆市')])

  const goOn = server.switches.fail('/api/app/base/comm/area')
  await expect(choice.choose(find('浙江省'))).rejects.toThrow()
  expect(choice.tabs).toEqual(['请选择'])
  goOn()
  for (const name of ['浙江省', '杭州市', '西湖区']) await choice.choose(find(name))
  expect(done).toHaveBeenCalledWith([
    { regionName: '浙江省', regionCode: '33' },
    { regionName: '杭州市', regionCode: '3301' },
    { regionName: '西湖区', regionCode: '330106' },
  ])
})
