import { imDevice } from '@tests/imDevice'
import { expect, it } from 'vitest'
import { tableNames } from './tables'

const withHong = 'si_1001_1002'
const hikingChat = 'gr_1680000001'

const answerOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

/** As the first version of the store was: without the words of the messages, and without the first call in a chat. */
async function makeOld(name: string) {
  const tables = tableNames.filter((table) => table !== 'words')
  const current = await answerOf(indexedDB.open(name))
  const kept = await Promise.all(
    tables.map(async (table) => {
      const store = current.transaction(table).objectStore(table)
      return { table, keyPath: store.keyPath, records: await answerOf(store.getAll()) }
    }),
  )
  current.close()
  await answerOf(indexedDB.deleteDatabase(name))
  const request = indexedDB.open(name, 1)
  request.onupgradeneeded = () => {
    for (const { table, keyPath, records } of kept) {
      const store = request.result.createObjectStore(table, { keyPath })
      if (table === 'messages') {
        store.createIndex('id', 'message.clientMsgID')
        store.createIndex('isUnsent', 'isUnsent')
      }
      for (const { firstMentionSeq: _, ...record } of records) store.put(record)
    }
  }
  ;(await answerOf(request)).close()
}

it('goes on with the store of the former version, and finds what was said in it', async () => {
  const phone = await imDevice('former')
  await phone.enter('1001')
  await phone.setConversationDraft({ conversationID: withHong, draftText: '写到一半' })
  await phone.sendMessage({ message: await phone.createTextMessage('旧版的话'), userID: '1002' })
  await phone.logout()
  await makeOld('former/1001')

  const found = async (keyword: string) => {
    const again = await imDevice('former')
    const starts = again.hear('syncStart')
    await again.enter('1001')
    expect(starts).toEqual([{ reInstall: false }])
    expect(await again.getConversations([withHong])).toMatchObject([{ draftText: '写到一半' }])
    const page = { keywordList: [keyword], pageIndex: 1, count: 10 }
    const { totalCount } = await again.searchMessages(page)
    await again.sendMessage({
      message: await again.createTextMessage(`${keyword}，又说一遍`),
      userID: '1002',
    })
    await again.logout()
    return totalCount
  }
  // First from the messages themselves, then from what is kept of their words.
  expect([await found('旧版的话'), await found('旧版的话'), await found('旧版的话')]).toEqual([1, 2, 3])
})

it('still shows that somebody has called before the update, when a later call is taken back', async () => {
  const phone = await imDevice('called')
  await phone.enter('1001')
  await phone.logout()
  await makeOld('called/1001')

  const [again, hong] = [await imDevice('called'), await imDevice()]
  await again.enter('1001')
  await hong.enter('1002')
  const message = await hong.createAtTextMessage({ text: '@', atUserIDList: ['1001'], atUserInfoList: [] })
  const { clientMsgID } = await hong.sendMessage({ message, groupID: '1680000001' })
  const revoked = again.next('messageRevoked')
  await hong.revokeMessage({ conversationID: hikingChat, clientMsgID })
  await revoked
  expect(await again.getConversations([hikingChat])).toMatchObject([{ groupAtType: 1 }])
})
