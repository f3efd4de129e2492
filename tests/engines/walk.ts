import type { LocalServer } from '../../server/startServer'
import { type Person, sleep } from './Person'

interface Walk {
  /** 小明, with the browser that is tried. */
  ming: Person
  /** 小红, a friend, with another one. */
  hong: Person
  server: LocalServer
}

/** Safari lets a new sound begin only within five seconds after a tap. */
const LONG_AFTER_TAP_MS = 6000
/** On a busy machine a test microphone needs five seconds until it hears something, and a voice has to last for two. */
const SPEAK_MS = 10_000

/**
 * What people do every day, once each. Every step begins on a page of its own, so that it runs also after a failed one. It
 * answers what the browser lacks for it, if anything.
 */
export const steps: Record<string, (walk: Walk) => Promise<string | void>> = {
  async 'opens, and the products can be bought'({ ming }) {
    await ming.opens('/')
    await ming.taps('关闭')
    await ming.drags(-500, 300)
    await ming.sees('加入购物车')
  },

  async 'signs in'({ ming }) {
    await ming.opens('/')
    await signIn(ming, '13800000001')
    await ming.sees('小明')
  },

  async 'pulls the home page down and sees what is new'({ ming, server }) {
    await ming.opens('/')
    await ming.taps('首页')
    const venue = server.world.mall.catalogue.venues.find(({ seed }) => seed.featured)!
    await ming.sees(venue.seed.name)
    Object.assign(venue, { seed: { ...venue.seed, name: '今天的新活动' } })
    await ming.drags(400, 400)
    await ming.sees('今天的新活动')
  },

  async buys({ ming, server }) {
    const { catalogue } = server.world.mall
    const nuts = catalogue.products.find(({ goods }) => goods.seed.name === '每日坚果混合装')!
    server.world.members.balance.add('1001', { amount: 500_00, title: '', bizType: '', orderNo: '' })
    await ming.opens(`/product?id=${nuts.id}`)
    await ming.taps(/^¥/)
    await ming.taps('7袋')
    await ming.taps('立即购买')
    await ming.taps('余额支付')
    await ming.taps('立即支付')
    await ming.sees('下单成功')
  },

  async 'writes to a friend, who answers'({ ming, hong }) {
    await enterChat(ming, '小红')
    await enterChat(hong, '小明')
    await ming.writes('输入消息', '几点出发？')
    await ming.taps('发送')
    await hong.sees('几点出发？')
    await hong.writes('输入消息', '七点半')
    await hong.taps('发送')
    await ming.sees('七点半')
  },

  async 'sends a picture and a voice'({ ming, hong }) {
    await enterChat(ming, '小红')
    await enterChat(hong, '小明')
    await ming.run(fillAlbum)
    await ming.taps('更多')
    await ming.taps('相册')
    await ming.taps(/^确认/)
    await hong.sees('图片')
    await ming.taps('语音')
    await ming.taps('按住 说话', SPEAK_MS)
    await hong.sees(/^语音 \d+ 秒/)
  },

  async 'asks the agent, and still has the answer after a reload'({ ming }) {
    await ming.opens('/agent/chat')
    await ming.writes('发送消息...', '诗')
    await ming.taps('发送')
    await ming.sees(/云过春山雨未收/)
    await ming.run(() => location.reload())
    await ming.sees(/云过春山雨未收/)
  },

  async 'flicks through films, and goes back'({ ming }) {
    await ming.opens('/drama/list')
    await ming.sees('山那边的来信')
    await ming.until('the first film', hasSettled)
    // Whether it waits for a tap is the browser's decision.
    if (await ming.run(() => document.querySelector('video')!.paused)) await ming.taps('山那边的来信')
    await plays(ming, '山那边的来信')
    await sleep(LONG_AFTER_TAP_MS)
    // More than half of the screen, since a busy machine makes a slow drag of any flick.
    await ming.drags(-600, 100)
    await plays(ming, '屋顶上的夏天')
    await ming.run(() => history.back())
    await ming.sees('人气热卖')
  },

  async 'hears that somebody writes'({ ming, hong }) {
    await ming.opens('/')
    await enterChat(hong, '小明')
    await ming.taps('我的')
    await ming.run(listen)
    await sleep(LONG_AFTER_TAP_MS)
    await hong.writes('输入消息', '到了吗？')
    await hong.taps('发送')
    await ming.until('the sound', () => heard.some(({ currentTime }) => currentTime > 0))
  },

  async 'hears that somebody calls, and they see each other'({ ming, hong }) {
    if (!(await ming.run(() => 'RTCPeerConnection' in window))) return 'this build has no WebRTC'
    await ming.opens('/')
    await enterChat(hong, '小明')
    await ming.taps('我的')
    await Promise.all([ming.run(listen), hong.run(listen)])
    await sleep(LONG_AFTER_TAP_MS)
    await hong.taps('更多')
    await hong.taps('音视频通话')
    await hong.taps('视频通话')
    await ming.sees('来电中...')
    await ming.until('the ring', () => heard.some(({ paused, currentTime }) => !paused && currentTime > 0))
    await ming.taps('接听')
    const hasCamera = await ming.run(hasOwnCamera)
    try {
      await ming.until('小红', isWithSomebody, true)
      await hong.until('小明', isWithSomebody, hasCamera)
    } finally {
      await hong.taps('挂断')
    }
    await ming.sees('我的')
  },

  async 'plays the recording of a meeting'({ ming }) {
    await ming.opens('/')
    await ming.taps('我的')
    await ming.taps('会议录制')
    await ming.taps('周末爬山准备会')
    await ming.taps('转写')
    await ming.taps('没问题，周五之前买好。')
    await ming.until('the recording', () =>
      [...document.querySelectorAll('video')].some(({ paused, currentTime }) => !paused && currentTime > 0),
    )
  },

  async 'starts without a network'({ ming, server }) {
    await ming.opens('/')
    await ming.taps('消息')
    await ming.sees('小红')
    await ming.until('the files being kept', async () => (await caches.match('/')) !== undefined)
    const mend = server.switches.cut('/')
    try {
      server.switches.dropConnections()
      await ming.run(() => location.reload())
      await sleep(1000)
      await ming.sees('小红')
    } finally {
      mend()
    }
  },
}

/** From the tabs. */
export async function signIn(person: Person, phone: string) {
  await person.taps('我的')
  await person.taps('登录/注册')
  await person.taps('账号登录')
  await person.writes('请填写手机号码', phone)
  await person.writes('请输入密码', 'abc123')
  await person.taps('同意用户协议和隐私政策')
  await person.taps('登录')
  await person.sees('用户设置')
}

async function enterChat(person: Person, friend: string) {
  await person.opens('/')
  await person.taps('消息')
  await person.taps(friend)
  await person.sees('输入消息')
}

const plays = (person: Person, film: string) =>
  person.until(
    `${film} plays`,
    (film) =>
      [...document.querySelectorAll('video')].some(
        (video) =>
          !video.paused &&
          video.currentTime > 0 &&
          video.closest('section:not([inert] *)')?.ariaLabel === film,
      ),
    film,
  )

// The rest runs in the page.

declare const heard: HTMLMediaElement[]

/** From now on `heard` has what plays, also if it stands nowhere on the page. */
function listen() {
  const heard: HTMLMediaElement[] = []
  Object.assign(window, { heard })
  const { play } = HTMLMediaElement.prototype
  HTMLMediaElement.prototype.play = function () {
    heard.push(this)
    return play.call(this)
  }
}

/** The phone's album opens with one picture in it, which is chosen at once. */
function fillAlbum() {
  const { click } = HTMLInputElement.prototype
  HTMLInputElement.prototype.click = function () {
    if (this.type !== 'file') return click.call(this)
    const canvas = document.createElement('canvas')
    canvas.getContext('2d')!.fillRect(0, 0, 200, 100)
    canvas.toBlob((picture) => {
      const chosen = new DataTransfer()
      chosen.items.add(new File([picture!], 'picture.png', { type: 'image/png' }))
      this.files = chosen.files
      this.dispatchEvent(new Event('change'))
    })
  }
}

/** A browser may refuse to play a film, or stop it, only once it has found its sound. */
const hasSettled = () => {
  const { paused, readyState, currentTime } = document.querySelector('video')!
  return paused ? readyState >= HTMLMediaElement.HAVE_CURRENT_DATA : currentTime > 3
}

/** Old versions have no camera in a test. */
const hasOwnCamera = async () =>
  (await navigator.mediaDevices.enumerateDevices()).some(({ kind }) => kind === 'videoinput')

/** Whether somebody else is heard, and seen if that is wanted. Their sound has no place on the page. */
const isWithSomebody = (isSeen: boolean) => {
  const comes = ({ srcObject, currentTime }: HTMLMediaElement) => {
    const [sound] = (srcObject as MediaStream | null)?.getAudioTracks() ?? []
    return sound?.muted === false && currentTime > 0
  }
  const views = [...document.querySelectorAll('video')]
  return heard.some(comes) && (!isSeen || views.some((view) => view.videoWidth > 0 && comes(view)))
}
