/*
 * Answers a search for people, one page at a time: the token is tested first, then the shape of
 * the body, and the world is searched after both have passed.
 */
import * as z from 'zod/mini'
import type { Door } from '../startServer'
import { Gate } from './Gate'

const Search = z.object({
  keyword: z.string(),
  pagination: z.object({ pageNumber: z.int().check(z.positive()), showNumber: z.int().check(z.positive()) }),
})

/** The accounts of messaging, for people who look for each other. */
export const accounts: Door = (app, local) => {
  app.post('/chat/user/search/full', ({ headers, body }) => {
    if (!Gate.of(local.world).admits(String(headers.token))) return refusal(1501, '登录已过期，请重试')
    const search = z.safeParse(Search, body)
    if (!search.success) return refusal(1001, '操作失败，请重试')
    const { keyword, pagination } = search.data
    // Pages count from 1: page 3 with 20 per page takes results 40 to 59, and a page past the end
    // gives an empty list.
    const from = (pagination.pageNumber - 1) * pagination.showNumber
    const users = local.world.im.people.search(keyword).slice(from, from + pagination.showNumber)
    return { errCode: 0, errMsg: '', errDlt: '', data: { users } }
  })
}

const refusal = (errCode: number, errDlt: string) => ({ errCode, errMsg: errDlt, errDlt, data: null })
