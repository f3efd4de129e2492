import { readFileSync } from 'node:fs'

const page = (name: string) => readFileSync(new URL(`./pages/${name}.md`, import.meta.url), 'utf8')

/** What the operator sets for the application: settings as JSON, pages as Markdown. */
export const parameters: Record<string, object | string> = {
  SPEAK_CONFIG: { enable: true, userChatNum: 20, limitWordCount: 30, groupID: '' },
  APP_WX_CONFIG: {
    WECHAT_CUSTOMER_SERVICE_URL: 'https://service.example/kf',
    CORP_ID: 'local-corp',
    APP_ID: 'local-app',
    UNIVERSAL_LINK: 'https://link.example/link/',
    JUMP_APP_STORE: 'false',
  },
  // The media server is this one: the application's own settings hold.
  SRS_CONFIG: {},
  APP_MINI_PROGRAM_CONFIG: { sdkKey: 'local', sdkSecret: 'local', apiServer: '/applets' },
  APP_DIV_POOL_BANNER: { displayEnabled: true, bannerURL: '/media/banner/garden.svg', appId: 'garden' },
  ACTIVITY_INVITATION_DIVIDEND_RECEIVE_CONFIG: [],
  user_agreement: page('user_agreement'),
  privacy_policy: page('privacy_policy'),
}
