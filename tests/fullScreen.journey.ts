import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { expect } from 'vitest'

journey(
  'a call takes the whole screen from a film, also from an iPhone’s own player',
  async ({ openApp }) => {
    const [ming, hong] = [await openApp('小明'), await openApp('小红')]
    await enterChat(ming, '小红')
    await hong.evaluate(async () => {
      const film = document.body.appendChild(document.createElement('video'))
      Object.assign(film, { webkitDisplayingFullscreen: true, webkitExitFullscreen: () => film.remove() })
      await document.body.requestFullscreen()
    })
    await ming.getByRole('button', { name: '更多' }).tap()
    await ming.getByRole('button', { name: '音视频通话' }).tap()
    await ming.getByRole('dialog').getByText('语音通话').tap()
    await hong.getByRole('button', { name: '接听' }).waitFor()
    const left = () =>
      hong.evaluate(() => [document.fullscreenElement, document.querySelector('body > video')])
    await expect.poll(left).toEqual([null, null])
  },
)
