import { readFileSync } from 'node:fs'
import type { World } from './World'

const page = (name: string) => readFileSync(new URL(`./pages/${name}.md`, import.meta.url), 'utf8')

const pages = { user_agreement: page('user_agreement'), privacy_policy: page('privacy_policy') }

/** What the operator sets for the application: settings as JSON, pages as Markdown. */
export const parametersOf = (world: World): Record<string, object | string> => ({
  SPEAK_CONFIG: { enable: true, userChatNum: 20, limitWordCount: 30, groupID: openSpeakGroup(world) },
  APP_WX_CONFIG: {
    WECHAT_CUSTOMER_SERVICE_URL: 'https://service.example/kf',
    CORP_ID: 'local-corp',
    APP_ID: 'local-app',
    UNIVERSAL_LINK: 'https://link.example/link/',
    JUMP_APP_STORE: 'false',
  },
  // The media server is this one, where the application's own settings lead.
  SRS_CONFIG: { kSrsSecret: world.mediaSecret },
  APP_MINI_PROGRAM_CONFIG: { sdkKey: 'local', sdkSecret: 'local', apiServer: '/applets' },
  APP_DIV_POOL_BANNER: { displayEnabled: true, bannerURL: '/media/banner/pool.svg', appId: 'dividend-pool' },
  ACTIVITY_INVITATION_DIVIDEND_RECEIVE_CONFIG: [],
  ...pages,
})

/** The group that anybody may join from the home page. */
function openSpeakGroup({ im }: World): string {
  const groupInfo = { groupName: '言叙叙', faceURL: '/media/group/speak.svg', needVerification: false }
  return im.groups.create('1011', { groupInfo, memberUserIDs: [] }).groupID
}
