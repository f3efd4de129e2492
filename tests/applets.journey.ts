/*
 * Checks that a mini-program gets its user's name while a foreign page linked from it gets
 * nothing. A second small server plays the foreign page and notes each request in `heard`, which
 * has to be empty at the end.
 */
import { journey } from '@tests/journey'
import fastify from 'fastify'
import type { FrameLocator, Page } from 'playwright-core'
import { expect } from 'vitest'

/** The page of the open mini-program. */
const applet = (page: Page): FrameLocator => page.frameLocator('iframe').frameLocator('iframe')

journey('a mini-program knows its user, and no page that it leads to does', async ({ openApp }) => {
  const heard: string[] = []
  const elsewhere = fastify()
  elsewhere.get('/', ({ query }, reply) => {
    // Even opening the page leaves a trace here. Its script then asks its parent for the user and
    // reports any message it receives to `/told`.
    heard.push(`asked ${JSON.stringify(query)}`)
    return reply.type('text/html').send(`<script>
      addEventListener('message', ({ data }) => fetch('/told?' + JSON.stringify(data)))
      parent.postMessage({ type: 'applet', applet: { appId: 'x', appTitle: '别的页面', params: {}, appStartParams: { path: '' } } }, '*')
      parent.postMessage({ type: 'call', id: 1, name: 'getUserInfo' }, '*')
    </script>`)
  })
  elsewhere.get('/told', ({ url }) => heard.push(url))
  // Port 0 lets the system pick a free one, so the address is known only after listening has
  // begun.
  const address = await elsewhere.listen({ host: '127.0.0.1', port: 0 })

  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  await page.getByRole('button', { name: '分红池' }).tap()
  await applet(page).getByText('你好，小明').waitFor()
  await page.getByRole('heading', { name: '灵气分红池' }).waitFor()

  const frame = page.frames().at(-1)!
  // The address is passed as an argument, because the function runs in the frame and can't see
  // this scope.
  await frame.evaluate((address) => {
    document.body.innerHTML = `<a href="${address}/">去别处</a>`
  }, address)
  await applet(page).getByText('去别处').tap()
  // The link doesn't open, and the mini-program is there again.
  await applet(page).getByText('你好，小明').waitFor()
  expect(page.frames().at(-1)!.url()).not.toContain(address)
  await page.getByRole('heading', { name: '灵气分红池' }).waitFor()
  // Empty means that the foreign page wasn't even requested, let alone answered.
  expect(heard).toEqual([])
  await elsewhere.close()
})
