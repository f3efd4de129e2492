import '@tests/application'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import * as opener from '@/platform/opener/openFile'
import { find } from '@/platform/registry'
import { settings } from '@/settings'
import { appPackage } from '../../../server/world/appPackage'
import { newestPackage } from '../../../server/world/version'
import { AppUpdate } from './AppUpdate'
import { PublishedVersion } from './PublishedVersion'
import { UpdateDialog } from './UpdateDialog'
import { updateApp } from './updateApp'

const PACKAGE = '/storage/fen/app'

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  await find(PublishedVersion).load()
})

it('brings the newest package to the phone, also after it was cancelled or cut off', async () => {
  const install = vi.spyOn(opener, 'openFile').mockResolvedValue('done')
  const update = new AppUpdate()
  const release = server.switches.hold(PACKAGE)
  void update.start()
  await when(() => update.state === 'downloading')
  update.cancel()
  release()
  expect(update.state).toBe('cancelled')

  const undo = server.switches.cut(PACKAGE)
  await update.download()
  undo()
  expect(update.state).toBe('failed')
  await Promise.all([update.download(), update.download()])
  expect([update.state, update.progress]).toEqual(['downloaded', 1])
  await update.install()
  expect(install.mock.calls[0]![0]?.size).toBe(newestPackage.length)
})

it.each([
  ['is no package', () => Buffer.from('<html>Please sign in</html>')],
  [
    'somebody else has signed',
    () => Buffer.from(appPackage(10).toString('latin1').replace('operator', 'attacker'), 'latin1'),
  ],
])('installs nothing that %s', async (_, bytes) => {
  const { storage, version } = server.world
  storage.objects.set(version.objectKey, bytes())
  const update = new AppUpdate()
  await update.download()
  expect(update.state).toBe('failed')
})

it('fetches nothing from elsewhere', async () => {
  const published = find(PublishedVersion)
  published.record = { ...published.record!, downloadUrl: `${server.url}/media/samples/sea.jpg` }
  const update = new AppUpdate()
  await update.download()
  expect(update.state).toBe('failed')
})

it('fetches nothing over a connection that isn’t encrypted', async () => {
  // The same server by another name: to the application it is a stranger's.
  const elsewhere = (url: string) => url.replace('127.0.0.1', 'localhost')
  const { objectUrl } = settings
  vi.spyOn(settings, 'objectUrl').mockImplementation((...object) =>
    elsewhere(objectUrl.apply(settings, object)),
  )
  const published = find(PublishedVersion)
  published.record = { ...published.record!, downloadUrl: elsewhere(published.record!.downloadUrl!) }
  const update = new AppUpdate()
  await update.download()
  expect(update.state).toBe('failed')
})

it('is offered at the start only once nothing else is on the screen', async () => {
  const show = vi.spyOn(UpdateDialog, 'show').mockResolvedValue(undefined)
  const free = vi.fn(async () => expect(show).not.toHaveBeenCalled())
  await updateApp(free)
  expect(free).toHaveBeenCalledOnce()
  expect(show).toHaveBeenCalledOnce()
})

it('says that there is nothing newer only once the server has said so', async () => {
  const published = find(PublishedVersion)
  published.record = null
  server.switches.fail('/api/app/app/version/info', { times: 1 })
  await expect(updateApp()).rejects.toThrow()
  expect(feedback.shown?.text).not.toBe('已经是最新版本')
  server.switches.change('/api/app/app/version/info', (info) => ({
    ...Object(info),
    versionName: settings.appVersion,
  }))
  await updateApp()
  expect(feedback.shown?.text).toBe('已经是最新版本')
})
