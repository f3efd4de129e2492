import * as z from 'zod/mini'
import { textOf } from '@/api/records/atoms'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import type { AppletInfo } from '@/platform/companion_apps/AppletInfo'
import { miniPrograms } from '@/platform/companion_apps/miniPrograms'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { tryAgainText } from '../failures/tryAgainText'
import { CustomType } from '../messaging/CustomType'
import { loadParameter } from '../parameters/loadParameter'
import { LoginSession } from '../session/LoginSession'
import { weChatAccess } from '../sharing/weChatAccess'
import { AppletPayment } from './AppletPayment'
import { sendFromApplet } from './sendFromApplet'

const StoreConfig = z.object({ apiServer: z.string() })

const word = textOf(null)
/** What a gift and a red envelope hand over. */
const Gift = z.pipe(z.transform(Object), z.object({ imageUrl: word, id: word, shareCode: word }))

/** How long a closed mini-program takes to leave the screen. */
const CLOSING_MS = 500

let started: Promise<void> | null = null

/** The application's one way to mini-programs. */
export const applets = {
  open: (appId: string, path?: string, query?: string) =>
    run(() => miniPrograms.open({ appId, path, query })),

  /** Opens a mini-program from its beginning, even if it is running already. */
  reopen(appId: string, query?: string) {
    miniPrograms.close(appId)
    return run(() => miniPrograms.open({ appId, query }), pause(CLOSING_MS))
  },

  /** Opens the mini-program that a scanned code names, in place of all that run. */
  openByCode(text: string) {
    miniPrograms.closeAll()
    return run(() => miniPrograms.openByQrCode(text), pause(CLOSING_MS))
  },
}

/** The container starts with the first mini-program. Nothing opens if the user has gone elsewhere meanwhile. */
async function run(open: () => void, closing?: Promise<void>) {
  try {
    started ??= whileLoading(start)
    if (!(await nav.ifStillHere(Promise.all([started, closing])))) return
  } catch (error) {
    // The next tap tries again; the user has been told.
    started = null
    return console.warn('Starting the mini-program container:', error)
  }
  try {
    open()
  } catch (error) {
    console.warn('Opening a mini-program:', error)
    toast(tryAgainText)
  }
}

async function start() {
  const { apiServer } = await loadParameter('APP_MINI_PROGRAM_CONFIG', StoreConfig)
  miniPrograms.start(apiServer)
  miniPrograms.offer('payment', (request) => find(AppletPayment).miniPay(request))
  miniPrograms.offer('contactCustomerService', () => weChatAccess.openCustomerServiceChat())
  miniPrograms.offer('transferToFriend', async (params) => {
    const { imageUrl, id } = z.parse(Gift, params)
    return sent({
      choosing: { pageTitle: '选择转赠好友', onlyFriends: true },
      data: {
        customType: CustomType.gift,
        imageUrl,
        title: '期权转增 | 共创长期价值',
        content: '快来来领取你的计筹吧～',
        id,
      },
      description: '转赠',
      sentText: '转赠消息已发送',
    })
  })
  miniPrograms.offer('redEnvelope', async (params) => {
    const { imageUrl, shareCode } = z.parse(Gift, params)
    return sent({
      choosing: { pageTitle: '选择发红包好友', scene: 'sendUserCard' },
      data: {
        customType: CustomType.redEnvelope,
        imageUrl,
        title: '美女姐姐发出的红包快来领取吧～',
        content: '恭喜发财，大吉大利',
        shareCode,
      },
      description: '红包',
      sentText: '红包已发送',
    })
  })
  miniPrograms.setHandler({ getUserInfo, getPhoneNumber, forward })
}

async function sent(card: Parameters<typeof sendFromApplet>[0]) {
  const hasArrived = await sendFromApplet(card)
  if (hasArrived === false) throw new Error('The card was not sent')
  return hasArrived ? { success: true } : {}
}

function getUserInfo() {
  const { token, userInfo, memberInfo } = find(LoginSession)
  if (!userInfo || !memberInfo) throw new Error('Nobody is signed in')
  const { nickName, avatarUrl, gender, cityName } = userInfo
  return {
    token,
    nickName,
    avatarUrl,
    gender,
    province: '',
    city: cityName,
    country: '',
    level: memberInfo.memberLevel?.level,
    expireTime: memberInfo.expireTime,
  }
}

function getPhoneNumber() {
  const { userInfo } = find(LoginSession)
  if (!userInfo) throw new Error('Nobody is signed in')
  return { phone: userInfo.phone }
}

/** The user passes a mini-program on to somebody in the chat. */
async function forward(applet: AppletInfo) {
  if (!applet.appId) return toast('小程序信息缺失')
  await sendFromApplet({
    choosing: { pageTitle: '选择分享给', scene: 'sendUserCard' },
    data: {
      customType: CustomType.miniProgram,
      title: applet.appTitle || '小程序',
      imageUrl: applet.appAvatar,
      content: applet.params.desc,
      appletInfo: { appletInfo: applet },
    },
    description: '小程序',
    sentText: '已分享',
  })
}
