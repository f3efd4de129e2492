const env = import.meta.env ?? {}

/**
 * Every address, key and identifier from outside. Each can be set when the application is built. Read an address
 * when it is needed: tests in Node learn the server's origin only after this module has loaded.
 */
export const settings = {
  /** Where every address leads that isn't set: the server that the application came from. */
  origin: typeof location === 'undefined' ? 'http://localhost' : location.origin,

  /** The operator's HTTP API. */
  get apiUrl(): string {
    return env.VITE_API_URL ?? `${this.origin}/api`
  },

  /** The messaging server: its interface, which also takes the files of messages … */
  get imApiUrl(): string {
    return env.VITE_IM_API_URL ?? `${this.origin}/api`
  },
  /** … its link … */
  get imWsUrl(): string {
    return env.VITE_IM_WS_URL ?? `${this.origin.replace(/^http/, 'ws')}/api/ws/im`
  },
  /** … and its accounts. */
  get imAuthUrl(): string {
    return env.VITE_IM_AUTH_URL ?? `${this.origin}/chat`
  },

  /** The link of calls and meetings … */
  get meetingWsUrl(): string {
    return env.VITE_MEETING_WS_URL ?? `${this.origin.replace(/^http/, 'ws')}/api/ws/meeting`
  },
  /** … and the server of their sound and pictures. The operator's parameters may name another host. */
  mediaHost: env.VITE_MEDIA_HOST ?? '',
  mediaSecret: env.VITE_MEDIA_SECRET ?? '',
  mediaUrl(host: string): string {
    const form: string = env.VITE_MEDIA_URL ?? 'http://{host}:2022'
    return host ? form.replace('{host}', host) : this.origin
  },
  /** Tells phones behind a router their address outside: "stun:host:port". */
  stunUrl: env.VITE_STUN_URL ?? '',
  /** Whether whoever shares a screen sends what the phone plays, in place of the microphone: "true" or nothing. */
  sharesSound: env.VITE_SHARE_SOUND === 'true',

  /** Pictures of people and groups that were recorded at the first address lie at the second. */
  movedFaces: { from: env.VITE_OLD_FACE_URL ?? '', to: env.VITE_FACE_URL ?? '' },

  /** Where an object of the storage is written and read. */
  objectUrl(bucket: string, endpoint: string, key: string): string {
    const form: string = env.VITE_OBJECT_URL ?? `${this.origin}/storage/{bucket}/{key}`
    return form
      .replace('{bucket}', bucket)
      .replace('{endpoint}', endpoint)
      .replace('{key}', () => encodeURI(key))
  },

  /** What stands in for the other companies' applications that a browser can't open. */
  get companionUrl(): string {
    return env.VITE_COMPANION_URL ?? this.origin
  },

  /** The operator's customer service in WeChat, until the server names another. */
  weChatCorpId: env.VITE_WECHAT_CORP_ID ?? '',
  weChatServiceUrl: env.VITE_WECHAT_SERVICE_URL ?? '',

  /** The mini-program that hands out what is in a gift or a red envelope of a chat. */
  giftAppletId: env.VITE_GIFT_APPLET_ID ?? 'garden',

  /** What the codes of groups begin with, on every phone the same. */
  groupCodePrefix: env.VITE_GROUP_CODE_PREFIX ?? 'com.quorvel.fen/',

  /** The operator's web pages, as links lead to them from outside. */
  get webUrl(): string {
    return env.VITE_WEB_URL ?? this.origin
  },

  /** The map provider's web service, with our key there … */
  get mapUrl(): string {
    return env.VITE_MAP_URL ?? this.origin
  },
  mapKey: env.VITE_MAP_KEY ?? 'local',
  /** … and the tiles of its maps. */
  get mapTileUrl(): string {
    return env.VITE_MAP_TILE_URL ?? this.origin
  },

  /** What the user sees as the application's version. */
  appVersion: env.VITE_APP_VERSION ?? '1.0.0',

  /** The SHA-256 of the certificate that the application's packages are signed with. */
  packageSigner:
    env.VITE_PACKAGE_SIGNER ?? '4fcc88a014f40fe82edbfd630ad8c2b8ccb8c463cd0c04e4681a8d2428768101',

  /** What the law wants to stand on the page about the application. */
  filingNumber: env.VITE_FILING_NUMBER ?? '浙ICP备00000000号-1A',
  legalNotices: [
    env.VITE_LEGAL_NOTICE ?? '萤伴 版权所有',
    env.VITE_LEGAL_NOTICE_EN ?? 'Copyright © Yingban. All rights reserved.',
  ],

  /** Who answers for the users' data, as the privacy policy names them. */
  operatorName: env.VITE_OPERATOR_NAME ?? '萤伴',
  operatorEmail: env.VITE_OPERATOR_EMAIL ?? 'service@example.com',
}
