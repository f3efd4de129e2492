/*
 * Builds new messages of every kind that the application can send, and gives them back without
 * storing or sending them. The methods gather the one element that belongs to their kind,
 * measuring local files where needed, and pass it to create, which adds identity, sender and time.
 * Messages that are quoted or forwarded first go through bare, which checks them and takes away
 * the paths of local files.
 */
import { pictureSize } from '../../compress'
import { uuid } from '../../device/uuid'
import { localFiles } from '../../files/localFiles'
import { serverTime } from '../../time/serverTime'
import { announcementText } from '../announcementText'
import { ContentType, ErrorCode } from '../codes'
import type { ImEngine } from '../ImEngine'
import { ImError } from '../ImError'
import { withPaths } from '../media/pathsOfMessage'
import { elementOf, type Message, messageSchema, plainMessageSchema } from '../records'
import type { Session } from '../Session'

/** Unsent records: nothing is stored. */
export function creatingMethods(current: () => Session) {
  // The one place where a message comes into being. The session is read at each call, so the
  // sender is whoever is logged in at that moment.
  const create = (contentType: number, element: Partial<Message>): Message => {
    const session = current()
    // The element is spread first, so the fields after it win: a forwarded copy can't bring along
    // an old id, sender or time. The schema then has the last word on the whole record.
    return messageSchema.parse({
      ...element,
      clientMsgID: uuid(),
      contentType,
      sendID: session.userID,
      senderNickname: session.userInfo.nickname,
      senderFaceUrl: session.userInfo.faceURL,
      sendTime: serverTime.now,
    })
  }

  return {
    createTextMessage: async (content) => create(ContentType.text, { textElem: { content } }),

    // The quoted message is optional here, and bare runs only if there is one.
    createAtTextMessage: async ({ text, atUserIDList, atUserInfoList, quoteMessage }) =>
      create(ContentType.atText, {
        atTextElem: {
          text,
          atUserList: atUserIDList,
          isAtSelf: false,
          atUsersInfo: atUserInfoList,
          quoteMessage: quoteMessage && bare(quoteMessage),
        },
      }),

    createQuoteMessage: async ({ quoteText, quoteMessage }) =>
      create(ContentType.quote, { quoteElem: { text: quoteText, quoteMessage: bare(quoteMessage) } }),

    async createPictureMessage(imagePath) {
      const file = await fileAt(imagePath)
      // The url stays empty until there is an uploaded file. All three sizes begin with the facts
      // of the one local picture.
      const picture = { url: '', ...(await pictureSize(imagePath)), size: file.size, type: file.type }
      return create(ContentType.picture, {
        pictureElem: {
          sourcePath: imagePath,
          sourcePicture: picture,
          bigPicture: picture,
          snapshotPicture: picture,
        },
      })
    },

    async createVoiceMessage({ soundPath, duration }) {
      const { size: dataSize } = await fileAt(soundPath)
      return create(ContentType.voice, { soundElem: { soundPath, sourceUrl: '', dataSize, duration } })
    },

    async createVideoMessage({ videoPath, videoType, duration, snapshotPath }) {
      // A missing video fails here with badArguments, before the snapshot is measured.
      const { size: videoSize } = await fileAt(videoPath)
      const snapshot = await pictureSize(snapshotPath)
      return create(ContentType.video, {
        videoElem: {
          videoPath,
          videoUrl: '',
          videoType,
          videoSize,
          duration,
          snapshotPath,
          snapshotUrl: '',
          snapshotWidth: snapshot.width,
          snapshotHeight: snapshot.height,
        },
      })
    },

    async createFileMessage({ filePath, fileName }) {
      const { size: fileSize } = await fileAt(filePath)
      return create(ContentType.file, { fileElem: { filePath, sourceUrl: '', fileName, fileSize } })
    },

    createCardMessage: async ({ userID, nickname, faceURL }) =>
      create(ContentType.card, { cardElem: { userID, nickname, faceURL, ex: '' } }),

    createLocationMessage: async (locationElem) => create(ContentType.location, { locationElem }),
    createFaceMessage: async (faceElem) => create(ContentType.face, { faceElem }),
    createCustomMessage: async ({ data, description }) =>
      create(ContentType.custom, { customElem: { data, extension: '', description } }),

    // Makes a new message out of the content of a given one: only the element that belongs to its
    // type is carried over, under a new id and with the present user as sender.
    async createForwardMessage(given) {
      const message = bare(given)
      // An announcement is passed on as plain text, so the copy is an ordinary message and
      // announces nothing.
      if (message.contentType === ContentType.announcement) {
        return create(ContentType.text, { textElem: { content: announcementText(message) } })
      }
      // A type without an element of its own can't be copied and is refused.
      const element = elementOf[message.contentType]
      if (!element) throw new ImError(ErrorCode.badArguments)
      // People who were mentioned in a message are told once: a forwarded copy mentions nobody.
      const nobody = message.atTextElem && { atUserList: [], atUsersInfo: [], isAtSelf: false }
      // For a message without atTextElem nobody is undefined, and spreading it adds nothing.
      // Otherwise it overwrites the three mention fields, while the text stays as it was.
      return create(message.contentType, { [element]: { ...message[element], ...nobody } })
    },
  } satisfies Partial<ImEngine>
}

/** A message as another one can hold it. */
function bare(message: Message): Message {
  // The caller's object isn't trusted to be a whole message: what doesn't fit the schema fails
  // with badArguments.
  const read = plainMessageSchema.safeParse(message)
  if (!read.success) throw new ImError(ErrorCode.badArguments)
  // Paths mean something only on the device that has the files, so they become "" here, also in
  // what the message itself quotes.
  return withPaths(read.data, {})
}

/**
 * Turns a path that leads to no file into badArguments, so that no message is made for a file that
 * can't be read.
 */
async function fileAt(path: string): Promise<File> {
  const file = await localFiles.at(path)
  if (!file) throw new ImError(ErrorCode.badArguments)
  return file
}
