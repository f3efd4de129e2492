import * as z from 'zod/mini'
import type {
  ConversationInfo,
  FriendApplicationInfo,
  GroupApplicationInfo,
  GroupMembersInfo,
  Message,
} from '@/platform/im_engine/records'
import { route } from '@/platform/navigation'
import type { AgentMemoryFile } from '../api/records/agent/AgentMemoryFile'
import type { Episode } from '../api/records/drama/Episode'
import type { MeetingRecord } from '../api/records/meeting/MeetingRecording'
import type { ParticipantInfo } from '../api/records/meeting/NewMeeting'
import type { AfterSalesCase } from '../api/records/order/AfterSalesCase'
import type { ListedOrder } from '../api/records/order/ListedOrder'
import type { OrderItem, OrderKind } from '../api/records/order/OrderQuery'
import type { PricedOrder } from '../api/records/order/PricedOrder'
import type { UserAddress } from '../api/records/user/UserAddress'
import type { ForwardChoice, ForwardSelectArgs } from '../core/messaging/ForwardChoice'
import type { GroupMemberListArgs } from '../core/messaging/GroupMemberList'
import type { SelectContactsArgs, SelectedContact } from '../core/messaging/SelectContacts'
import type { UserProfilePanelArgs } from '../core/messaging/UserProfilePanelArgs'
import type { AgentChatArgs } from '../modules/agent/chat/AgentChatController'
import type { CallArgs } from '../modules/call/CallController'
import type { IncomingCallArgs } from '../modules/call/IncomingCallController'
import type { FavoriteItem } from '../modules/im/kept/favorites/FavoriteItem'
import type { CreateMeetingArgs } from '../modules/meeting/planning/create/CreateMeetingController'
import type { MeetingRoomArgs } from '../modules/meeting/room/MeetingRoomArgs'
import type { PaymentResult } from '../modules/order/payment/PaymentResult'
import { byId, nothing, text } from './address'
import { messagingRoute } from './messagingRoute'

const joinMethod = z._default(z.enum(['search', 'qrcode']), 'search')

/**
 * All pages of the application, by the names that code, links and banners use. A link can open only the pages that have
 * an `address`.
 */
export const routes = {
  // The shell
  '/splash': route(() => import('../modules/shell/SplashPage'), { transition: 'none' }),
  /** `isAutoLogin`: the user first has to enter their unlock code, if they have one. */
  '/': route<{ isAutoLogin?: boolean } | void>(
    async () => {
      // The home tab is part of the first screen. Loading it now also requests its first products.
      void import('../modules/home/HomePage').catch(() => {})
      const page = await import('../modules/shell/ShellPage')
      await page.firstTab
      return page
    },
    { transition: 'none', address: nothing },
  ),
  '/home_main': route(() => import('../modules/home/HomePage'), { address: nothing }),
  '/login': route<void, boolean>(() => import('../modules/user/login/LoginPage'), { address: nothing }),
  '/privacy-policy': route(() => import('../modules/user/operator_texts/PrivacyPolicyPage'), {
    address: nothing,
  }),

  // Settings, the operator's texts and links, codes
  '/common/theme': route(() => import('../modules/user/setting/theme/ThemePage'), { address: nothing }),
  '/common/about_us': route(() => import('../modules/user/setting/about_us/AboutUsPage'), {
    address: nothing,
  }),
  '/common/html': route<{ key: string }>(() => import('../modules/user/operator_texts/HtmlPage'), {
    address: z.object({ key: text }),
  }),
  '/common/markdown': route<{ title: string; key: string }>(
    () => import('../modules/user/operator_texts/MarkdownPage'),
    { address: z.object({ title: text, key: text }), isLarge: true },
  ),
  '/common/tencent_map': route<void, object>(() => import('../modules/home/map/MapPage'), {
    address: nothing,
  }),
  '/common/cancel_account': route(() => import('../modules/user/setting/cancel_account/CancelAccountPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/common/feedback': route(() => import('../modules/user/setting/feedback/FeedbackPage'), {
    isPersonal: true,
    address: nothing,
  }),
  /** This page has no `address`: otherwise a link could show any website under the application's own bar. */
  '/web_view': route<{ webUrl: string; title?: string }>(
    () => import('../modules/home/web_view/WebViewPage'),
  ),
  '/speak': route(() => import('../modules/home/speak/SpeakPage'), { isPersonal: true, address: nothing }),
  /** Opened only by `openQrScanner`. `qr_code`: the page with the user's own code has opened it and lies below it. */
  '/scan': route<'qr_code' | void>(() => import('../modules/user/scanner/ScannerPage'), {
    isPersonal: true,
  }),

  // Short dramas
  '/drama/list': route(() => import('../modules/drama/feed/DramaPage'), { address: nothing }),
  '/drama/search': route(() => import('../modules/drama/search/DramaSearchPage'), { address: nothing }),
  /**
   * `isPlace`: the server has told that the user was last at this episode. Otherwise the place counts that this phone
   * remembers. Phones store the arguments of open pages: under another name, other versions of the application couldn't
   * open the episode again.
   */
  '/drama/detail': route<{ videoInfo: Episode; isPlace?: boolean }>(
    () => import('../modules/drama/detail/DramaDetailPage'),
    { isPersonal: true },
  ),
  '/dramas/index': route(() => import('../modules/drama/index/DramaIndexPage'), { address: nothing }),
  '/drama/filter': route(() => import('../modules/drama/filter/DramaFilterPage'), { address: nothing }),
  '/drama/ranking_list': route(() => import('../modules/drama/ranking/DramaRankingListPage'), {
    address: nothing,
  }),
  '/drama/drama_new_releases': route(() => import('../modules/drama/new_releases/DramaNewReleasesPage'), {
    address: nothing,
  }),

  // Orders
  /**
   * `type` is the tab that is shown first: 0 all orders, 1 to be paid, 2 to be sent, 3 to be received, 4 to be
   * evaluated.
   */
  '/order/list': route<{ type: number } | void>(() => import('../modules/order/list/OrderListPage'), {
    isPersonal: true,
    address: z.object({ type: z._default(z.coerce.number(), 0) }),
  }),
  '/order/detail': route<{ id: string }>(() => import('../modules/order/detail/OrderDetailPage'), {
    isPersonal: true,
    address: byId,
  }),
  /** `model` describes the refund or return that the user is asking for. It doesn't exist on the server yet. */
  '/order/refund_apply': route<{ model: AfterSalesCase }>(
    () => import('../modules/order/refund_apply/RefundApplyPage'),
    { isPersonal: true },
  ),
  '/order/refund_detail': route<{ afsId: string; orderId?: string }>(
    () => import('../modules/order/refund_detail/RefundDetailPage'),
    { isPersonal: true, address: z.object({ afsId: text }) },
  ),
  /** The argument is the order's id. */
  '/order/refund_detail/negotiation': route<string>(
    () => import('../modules/order/negotiation/NegotiationHistoryPage'),
    { isPersonal: true },
  ),
  /** `image` is a picture of the product in the parcel. */
  '/order/logistics': route<{ orderId: string; image: string }>(
    () => import('../modules/order/logistics/OrderLogisticsPage'),
    { isPersonal: true },
  ),
  '/order/confirm': route<{
    address: UserAddress
    couponIds: string[]
    orderItemList: OrderItem[]
    orderTypeEnum?: OrderKind
  }>(() => import('../modules/order/confirm/ConfirmOrderPage'), { isPersonal: true }),
  '/order/refund_list': route<{ type: number } | void>(
    () => import('../modules/order/refund_list/RefundListPage'),
    { isPersonal: true, address: nothing },
  ),
  '/evaluation': route<{ model: ListedOrder }>(
    () => import('../modules/order/evaluation/PostEvaluationPage'),
    { isPersonal: true },
  ),
  '/evaluation/success': route(() => import('../modules/order/evaluation/EvaluationSuccessPage'), {
    isPersonal: true,
  }),

  // Shop
  '/product': route<{ id: string }>(() => import('../modules/product/details/ProductDetailsPage'), {
    address: byId,
    duplicates: true,
  }),
  /** With a sub-category the page shows its products at once. */
  '/product/search': route<{ category2LevelId?: string } | void>(
    () => import('../modules/product/search/SearchProductPage'),
    { address: z.object({ category2LevelId: z.optional(text) }) },
  ),
  /** `channel` is the payment channel that the user has chosen. */
  '/product/pay_success': route<{
    result: PaymentResult
    initOrder: PricedOrder
    address: UserAddress
    channel: string
  }>(() => import('../modules/order/pay_result/PayResultPage'), { isPersonal: true }),
  // Banners and links in use name these two with their ending. New routes have none.
  '/product/classification.dart': route(
    () => import('../modules/product/classification/ProductClassificationPage'),
    { address: nothing },
  ),
  '/product/rankingList.dart': route<{ categoryId: string }>(
    () => import('../modules/product/ranking/ProductRankingListPage'),
    { address: z.object({ categoryId: text }) },
  ),
  '/shopping_cart': route(() => import('../modules/cart/CartPage'), { address: nothing }),
  '/activity/detail': route<{ id: string }>(() => import('../modules/home/venue/VenuePage'), {
    address: byId,
  }),

  // The user
  '/user': route(() => import('../modules/user/tab/UserPage'), { address: nothing }),
  '/user/profile': route(() => import('../modules/user/profile/ProfilePage'), {
    isPersonal: true,
    address: nothing,
  }),
  /** Answers true if the changes were saved. */
  '/user/update': route<void, boolean>(() => import('../modules/user/profile/ProfileEditPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/setting': route(() => import('../modules/user/setting/SettingPage'), {
    isPersonal: true,
    address: nothing,
  }),
  /** With arguments, the user picks an address, and the page answers it. `id` is the one that is chosen so far. */
  '/user/address': route<{ id?: string } | void, UserAddress>(
    () => import('../modules/user/address/AddressPage'),
    { isPersonal: true, address: nothing },
  ),
  /** Without an `id` the form is for a new address. Answers true if it was saved. */
  '/user/address/edit': route<{ id?: string; forceDefault?: boolean } | void, boolean>(
    () => import('../modules/user/address/AddressEditPage'),
    { isPersonal: true, address: z.object({ id: z.optional(text) }) },
  ),
  /** `qr_code`: the scanner has opened this page and lies below it. */
  '/user/qr_code': route<'qr_code' | void>(() => import('../modules/user/qr_code/QrCodePage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/member_center': route(() => import('../modules/user/member/MemberCenterPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/wallet': route(() => import('../modules/user/wallet/UserWalletPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/account_security': route(() => import('../modules/user/security/AccountSecurityPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/identity_verification': route(() => import('../modules/user/identity/IdentityVerificationPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/red_envelope': route(() => import('../modules/user/red_envelope/RedEnvelopePage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/coupon': route(() => import('../modules/user/coupon/UserCouponPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/bind_mobile': route(() => import('../modules/user/mobile/BindMobilePage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/integral': route(() => import('../modules/user/points/PointsPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/balance_details': route(() => import('../modules/user/wallet/BalanceDetailsPage'), {
    isPersonal: true,
    address: nothing,
  }),
  /** `loginPassword`: true for the password for signing in, false for the one for paying. */
  '/user/modify_password': route<{ loginPassword: boolean }>(
    () => import('../modules/user/security/ModifyPasswordPage'),
    { isPersonal: true },
  ),
  '/user/bank_list': route(() => import('../modules/user/bank/BankCardPage'), {
    isPersonal: true,
    address: nothing,
  }),
  /** Answers true if a card was added. */
  '/user/bank_edit': route<void, boolean>(() => import('../modules/user/bank/EditBankCardPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/user/drama': route(() => import('../modules/user/drama/UserDramaPage'), {
    isPersonal: true,
    address: nothing,
  }),

  // Chats
  /** Opened only by `ConversationController.toChat`. The chat opens at `searchMessage`. */
  '/chat': messagingRoute<{ conversationInfo: ConversationInfo; searchMessage?: Message }>(
    () => import('../modules/im/chat/page/ChatPage'),
    { duplicates: true },
  ),
  '/folded_conversations': messagingRoute(() => import('../modules/im/tab/FoldedConversationsPage')),
  '/chat_setup': messagingRoute<{ conversationInfo: ConversationInfo }>(
    () => import('../modules/im/people/chat_setup/ChatSetupPage'),
  ),
  '/chat/favorites': route(() => import('../modules/im/kept/favorites/ChatFavoritesPage'), {
    isPersonal: true,
    address: nothing,
  }),
  /** Shows a favourite, or with `isFeatured` a group's featured message. Answers its id if the user has deleted it. */
  '/chat/favorite_detail': route<{ item: FavoriteItem; isFeatured?: boolean }, { deletedId: string }>(
    () => import('../modules/im/kept/favorites/detail/FavoriteDetailPage'),
    { isPersonal: true },
  ),
  /** `createDay` has the form yyyy-MM-dd. Without it the page shows the messages of all days. */
  '/chat/essence': messagingRoute<{ groupID: string; createDay?: string }>(
    () => import('../modules/im/kept/featured/FeaturedMessagesPage'),
  ),
  '/chat/sticker_add': route(() => import('../modules/im/kept/stickers/manage/StickerAddPage'), {
    isPersonal: true,
  }),
  '/chat/history': messagingRoute<{ conversationInfo: ConversationInfo }>(
    () => import('../modules/im/search/history/ChatHistoryPage'),
  ),
  '/chat/forward_select': messagingRoute<ForwardSelectArgs, ForwardChoice>(
    () => import('../modules/im/choosing/forward_select/ChatForwardPage'),
    { isQuestion: true },
  ),
  '/global_search': messagingRoute(() => import('../modules/im/search/global/GlobalSearchPage'), {
    address: nothing,
  }),
  '/expand_chat_history': messagingRoute<{ defaultSearchKey: string; isGroupFilter: boolean }>(
    () => import('../modules/im/search/expand/ExpandChatHistoryPage'),
  ),
  '/conversation_message_search': messagingRoute<{
    conversationID: string
    keyword: string
    showName: string
  }>(() => import('../modules/im/search/conversation/ConversationMessageSearchPage')),
  /** Answers the place that the user chose on the map. */
  '/chat_location': route<void, { latitude: number; longitude: number; name: string }>(
    () => import('../modules/im/places/picker/ChatLocationPage'),
    { isPersonal: true, isQuestion: true },
  ),
  /** Shows a place that somebody has sent. */
  '/map_view': route<{ latitude: number; longitude: number; address: string }>(
    () => import('../modules/im/places/viewer/MapView'),
    { isPersonal: true },
  ),

  // Calls, which end with their page
  /** Calls somebody, or shows the call that the user has just taken. */
  '/call': messagingRoute<CallArgs>(() => import('../modules/call/CallPage'), {
    isQuestion: true,
    staysInFront: true,
    transition: 'none',
  }),
  /** Shows above all other pages. */
  '/incoming-call': messagingRoute<IncomingCallArgs>(() => import('../modules/call/IncomingCallPage'), {
    isQuestion: true,
  }),

  // People
  '/to_contacts': messagingRoute(() => import('../modules/im/people/page/ContactsPage'), {
    address: nothing,
  }),
  '/friend_list': messagingRoute(() => import('../modules/im/people/friend_list/FriendListPage'), {
    address: nothing,
  }),
  '/add_contacts_method': messagingRoute(
    () => import('../modules/im/people/add_method/AddContactsMethodPage'),
    { address: nothing },
  ),
  '/add_contacts_by_search': messagingRoute<{ searchType: 'user' | 'group' }>(
    () => import('../modules/im/people/add_by_search/AddContactsBySearchPage'),
    { address: z.object({ searchType: z._default(z.enum(['user', 'group']), 'user') }) },
  ),
  /** `duplicates`: a person's page can lead to the page of another person. */
  '/user_profile_panel': messagingRoute<UserProfilePanelArgs>(
    () => import('../modules/im/people/user_profile/panel/UserProfilePanelPage'),
    { duplicates: true },
  ),
  '/personal_info': messagingRoute<{ userID: string }>(
    () => import('../modules/im/people/user_profile/personal_info/PersonalInfoPage'),
    { address: z.object({ userID: text }) },
  ),
  '/blacklist': messagingRoute(() => import('../modules/im/people/blacklist/BlacklistPage'), {
    address: nothing,
  }),
  '/friend_setup': messagingRoute<{ userID: string }>(
    () => import('../modules/im/people/user_profile/friend_setup/FriendSetupPage'),
    { address: z.object({ userID: text }) },
  ),
  /** Answers the new remark. */
  '/set_friend_remark': messagingRoute<{ userID: string }, string>(
    () => import('../modules/im/people/user_profile/set_remark/SetFriendRemarkPage'),
    { address: z.object({ userID: text }) },
  ),
  '/send_verification_application': messagingRoute<
    { userID: string } | { groupID: string; joinGroupMethod: 'search' | 'qrcode' }
  >(() => import('../modules/im/people/send_verification_application/SendVerificationApplicationPage'), {
    address: z.union([z.object({ userID: text }), z.object({ groupID: text, joinGroupMethod: joinMethod })]),
  }),
  '/friend_requests': messagingRoute(
    () => import('../modules/im/people/friend_requests/FriendRequestsPage'),
    { address: nothing },
  ),
  /** Answers 1 for accepted, -1 for refused. */
  '/process_friend_requests': messagingRoute<{ applicationInfo: FriendApplicationInfo }, 1 | -1>(
    () => import('../modules/im/people/process_friend_requests/ProcessFriendRequestsPage'),
  ),
  '/select_contacts': messagingRoute<SelectContactsArgs, SelectedContact[]>(
    () => import('../modules/im/choosing/select_contacts/SelectContactsPage'),
    { isQuestion: true },
  ),
  /** This page and the next two open only from `/select_contacts`. What is chosen on them is chosen there too. */
  '/select_contacts_from_friends': messagingRoute<void, SelectedContact[]>(
    () => import('../modules/im/choosing/select_contacts/sources/SelectContactsFromFriendsPage'),
    { isQuestion: true },
  ),
  '/select_contacts_from_group': messagingRoute<void, SelectedContact[]>(
    () => import('../modules/im/choosing/select_contacts/sources/SelectContactsFromGroupPage'),
    { isQuestion: true },
  ),
  '/select_contacts_from_search': messagingRoute(
    () => import('../modules/im/choosing/select_contacts/sources/SelectContactsFromSearchPage'),
    { isQuestion: true },
  ),

  // Groups
  '/group_list': messagingRoute(() => import('../modules/im/groups/group_list/GroupListPage'), {
    address: nothing,
  }),
  /** `defaultCheckedList` are the people who couldn't be removed in the picker, among them the user. */
  '/create_group': messagingRoute<{
    checkedList: SelectedContact[]
    defaultCheckedList: SelectedContact[]
  }>(() => import('../modules/im/choosing/create_group/CreateGroupPage')),
  '/group_profile_panel': messagingRoute<{ groupID: string; joinGroupMethod: 'search' | 'qrcode' }>(
    () => import('../modules/im/groups/group_profile_panel/GroupProfilePanelPage'),
    { address: z.object({ groupID: text, joinGroupMethod: joinMethod }) },
  ),
  '/group_requests': messagingRoute(() => import('../modules/im/groups/group_requests/GroupRequestsPage'), {
    address: nothing,
  }),
  /** Answers 1 for accepted, -1 for refused. */
  '/process_group_requests': messagingRoute<
    { applicationInfo: GroupApplicationInfo; inviterNickname: string },
    1 | -1
  >(() => import('../modules/im/groups/process_group_requests/ProcessGroupRequestsPage')),
  '/group_chat_setup': messagingRoute<{ conversationInfo: ConversationInfo }>(
    () => import('../modules/im/groups/setup/GroupSetupPage'),
  ),
  /** This page is for the group's owner and its administrators, the next three are for the owner only. */
  '/group_manage': messagingRoute<{ groupID: string }>(
    () => import('../modules/im/groups/manage/GroupManagePage'),
  ),
  '/group_manage_member': messagingRoute<{ groupID: string }>(
    () => import('../modules/im/groups/admins/GroupManageMemberPage'),
  ),
  '/group_manage_member_add': messagingRoute<{ groupID: string }>(
    () => import('../modules/im/groups/admins/add/AddGroupAdminPage'),
  ),
  '/group_blacklist': messagingRoute<{ groupID: string }>(
    () => import('../modules/im/groups/group_blacklist/GroupBlacklistPage'),
  ),
  '/edit_group_name': messagingRoute<{ groupID: string; type: 'groupNickname' | 'myGroupMemberNickname' }>(
    () => import('../modules/im/groups/edit_name/EditGroupNamePage'),
  ),
  '/group_member_list': messagingRoute<GroupMemberListArgs, GroupMembersInfo[]>(
    () => import('../modules/im/groups/member_list/GroupMemberListPage'),
    { duplicates: true },
  ),
  '/group_still_notify': messagingRoute<{ conversationInfo: ConversationInfo }>(
    () => import('../modules/im/groups/still_notify/StillNotifyPage'),
  ),
  '/group_qrcode': messagingRoute<{ groupID: string }>(
    () => import('../modules/im/groups/qrcode/GroupQrcodePage'),
  ),
  '/group_ac': messagingRoute<{ groupID: string }>(
    () => import('../modules/im/groups/announcement/AnnouncementPage'),
    { address: z.object({ groupID: text }) },
  ),

  // The agent
  '/agent/index': route(() => import('../modules/agent/home/AgentIndexPage'), { address: nothing }),
  '/agent/chat': route<AgentChatArgs | void>(() => import('../modules/agent/chat/AgentChatPage'), {
    isPersonal: true,
    duplicates: true,
    address: z.object({
      sessionId: z.optional(text),
      title: z.optional(text),
      skillName: z.optional(text),
      skillDisplayName: z.optional(text),
    }),
  }),
  '/agent/memory': route(() => import('../modules/agent/memory/AgentMemoryPage'), {
    isPersonal: true,
    address: nothing,
  }),
  /** Without a memory the form is empty. Answers true if it was saved. */
  '/agent/memory/edit': route<AgentMemoryFile | void, boolean>(
    () => import('../modules/agent/memory/AgentMemoryEditPage'),
    { isPersonal: true },
  ),

  // Meetings
  /** With arguments the meeting is planned from a chat. */
  '/meeting/create': messagingRoute<CreateMeetingArgs | void>(
    () => import('../modules/meeting/planning/create/CreateMeetingPage'),
    { address: nothing },
  ),
  /** `isInvited`: opened by an invitation, which lets the user in without the meeting's password. */
  '/meeting/detail': route<{ meetingId: string; isInvited?: boolean }>(
    () => import('../modules/meeting/planning/detail/MeetingDetailPage'),
    { isPersonal: true, address: z.object({ meetingId: text }) },
  ),
  '/meeting/edit': messagingRoute<{ meetingId: string }>(
    () => import('../modules/meeting/planning/edit/EditMeetingPage'),
  ),
  /** Takes the ids of the people and groups that are chosen already. */
  '/meeting/select_participants': messagingRoute<string[], ParticipantInfo[]>(
    () => import('../modules/meeting/participants/SelectParticipantsPage'),
    { isQuestion: true },
  ),
  '/meeting/view_participants': route<ParticipantInfo[]>(
    () => import('../modules/meeting/participants/ViewParticipantsPage'),
    { isPersonal: true },
  ),
  '/meeting/room': route<MeetingRoomArgs>(() => import('../modules/meeting/room/MeetingRoomPage'), {
    isPersonal: true,
    isLarge: true,
  }),
  /** Opens above the meeting's page, with the same arguments. */
  '/meeting/transcription': route<MeetingRoomArgs>(
    () => import('../modules/meeting/room/transcription/TranscriptionPage'),
    { isPersonal: true, isLarge: true },
  ),
  '/meeting/record/list': route(() => import('../modules/meeting/records/list/MeetingRecordListPage'), {
    isPersonal: true,
    address: nothing,
  }),
  '/meeting/record/detail': route<MeetingRecord>(
    () => import('../modules/meeting/records/detail/MeetingRecordDetailPage'),
    { isPersonal: true },
  ),
  /** The same page, opened with only the meeting's id. */
  '/meeting/playback': route<string>(
    () => import('../modules/meeting/records/detail/MeetingRecordDetailPage'),
    { isPersonal: true },
  ),
  '/meeting/my-recordings': route(() => import('../modules/meeting/records/mine/MyRecordingsPage'), {
    isPersonal: true,
    address: nothing,
  }),
}

declare module '@/platform/navigation/routes' {
  interface Register {
    routes: typeof routes
  }
}
