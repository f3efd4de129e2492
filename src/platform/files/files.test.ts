import 'fake-indexeddb/auto'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { download, extensionOf, fileNamePart, localFiles, md5Of, mimeTypeOf, storedFiles } from '.'

let server: Server
let base: string
beforeAll(async () => {
  server = createServer((request, response) => {
    response.setHeader('content-length', 10)
    if (request.url === '/whole') return response.end('0123456789')
    response.write('0123')
    if (request.url === '/cut') setTimeout(() => response.destroy(), 20)
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  base = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => {
  server.closeAllConnections()
  server.close()
})

it('downloads a file whole or fails', async () => {
  const steps: number[][] = []
  const file = await download(`${base}/whole`, { onProgress: (...step) => steps.push(step) })
  expect(await file.text()).toBe('0123456789')
  expect(steps.at(-1)).toEqual([10, 10])
  await expect(download(`${base}/cut`)).rejects.toThrow()
  await expect(download(`${base}/stalled`, { idleMs: 50 })).rejects.toThrow('The transfer stalled')
})

it('keeps files by path, also when the phone cuts the connection to its database', async () => {
  const openings = vi.spyOn(indexedDB, 'open')
  await storedFiles.write('downloads/a.txt', new File(['one'], 'x', { type: 'text/plain' }))
  await storedFiles.write('downloads/a.txt', new File(['two'], 'x', { type: 'text/plain' }))
  const kept = await storedFiles.read('downloads/a.txt')
  expect([kept?.name, kept?.type, await kept?.text()]).toEqual(['a.txt', 'text/plain', 'two'])
  expect(await storedFiles.list('downloads')).toEqual(['downloads/a.txt'])
  // As iPhones do in the background.
  for (const { value } of openings.mock.results) value.result.close()
  await storedFiles.remove('downloads/a.txt')
  expect(await storedFiles.read('downloads/a.txt')).toBeUndefined()
})

it('keeps no Blob in the database of a private Safari window, which it would block', async () => {
  const getDirectory = () => Promise.reject(new DOMException('', 'UnknownError'))
  vi.stubGlobal('navigator', { vendor: 'Apple Computer, Inc.', storage: { getDirectory } })
  const put = vi.spyOn(IDBObjectStore.prototype, 'put')
  await storedFiles.write('notes/a.txt', new Blob(['one'], { type: 'text/plain' }))
  vi.unstubAllGlobals()
  expect(put.mock.lastCall![0].bytes).not.toBeInstanceOf(Blob)
  const kept = await storedFiles.read('notes/a.txt')
  expect([kept?.name, kept?.type, await kept?.text()]).toEqual(['a.txt', 'text/plain', 'one'])
})

it('lets the oldest copies go first, without touching their bytes', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  for (const name of ['old.pdf', 'new.pdf', 'newest.pdf']) {
    await storedFiles.writeCopy(name, new Blob(['12345']))
    vi.advanceTimersByTime(1)
  }
  vi.useRealTimers()
  // Browsers keep the room of a file as long as a page that has read it knows it.
  const readings = ['get', 'getAll', 'openCursor'] as const
  const touched = readings.map((way) => vi.spyOn(IDBObjectStore.prototype, way))
  expect(await storedFiles.dropCopies(10)).toBe(true)
  for (const way of touched) expect(way).not.toHaveBeenCalled()
  const kept = ['old.pdf', 'new.pdf', 'newest.pdf'].map((name) => storedFiles.readCopy(name))
  expect((await Promise.all(kept)).map((file) => file?.name)).toEqual([undefined, 'new.pdf', 'newest.pdf'])
  expect([await storedFiles.dropCopies(), await storedFiles.dropCopies()]).toEqual([true, false])
})

it('lets copies go that an earlier version has kept under their names alone', async () => {
  await storedFiles.write('downloads/报告_1.pdf', new Blob(['12345']))
  await storedFiles.writeCopy('new.pdf', new Blob(['12345']))
  await storedFiles.dropCopies()
  expect(await storedFiles.list('downloads')).toEqual([])
})

it('gives a file one path, until it is released', async () => {
  const file = new File(['bytes'], 'photo.JPG')
  const path = localFiles.pathOf(file)
  expect(localFiles.pathOf(file)).toBe(path)
  expect(await localFiles.at(path)).toBe(file)
  localFiles.release(path)
  expect(await localFiles.at(path)).toBeUndefined()
  expect(await localFiles.at('/etc/passwd')).toBeUndefined()
})

it('reads names and hashes', async () => {
  expect(extensionOf('/a/b.c/PHOTO.JPG')).toBe('jpg')
  expect(extensionOf('/a.b/README')).toBe('')
  expect(mimeTypeOf('voice_1.wav')).toBe('audio/wav')
  expect(fileNamePart('../..\\a/b\u0000.pdf')).toBe('ab.pdf')
  expect(await md5Of(new Blob(['abc']))).toBe('900150983cd24fb0d6963f7d28e17f72')
})
