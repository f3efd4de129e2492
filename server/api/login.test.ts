/*
 * Signs in over HTTP against the running test server and checks both layers of an answer: the HTTP
 * status and the `code` in the JSON envelope. `call` merges the two into one object. A wrong
 * password or missing input still comes with status 200, while a bad token gives 401 and an
 * unknown path 404.
 */
import { server } from '@tests/server'
import { expect, it } from 'vitest'

const call = async (method: string, path: string, body?: object, token = '') => {
  // The content type goes out only with a body; without one, `JSON.stringify(undefined)` is
  // undefined and `fetch` sends none.
  const headers = { authorization: token, ...(body && { 'content-type': 'application/json' }) }
  const answer = await fetch(`${server.url}/api${path}`, { method, headers, body: JSON.stringify(body) })
  return { status: answer.status, ...(await answer.json()) }
}

it('signs a person in', async () => {
  const { data } = await call('POST', '/app/user/login/password', {
    phone: '13800000001',
    password: 'abc123',
  })
  expect(await call('GET', '/app/user/info/person', undefined, data.token)).toMatchObject({
    status: 200,
    code: 1000,
    data: { id: '1001', nickName: '小明' },
  })
  expect(await call('GET', '/app/user/info/person', undefined, 'x')).toMatchObject({ status: 401 })
})

it('refuses a wrong password in the envelope', async () => {
  const answer = await call('POST', '/app/user/login/password', { phone: '13800000001', password: 'wrong1' })
  expect(answer).toEqual({ status: 200, code: 1001, message: '手机号或密码错误', data: null })
  expect(await call('POST', '/app/user/login/password', {})).toMatchObject({ status: 200, code: 1002 })
  expect(await call('GET', '/app/nowhere')).toMatchObject({ status: 404 })
})

it('takes a refresh token again only until the device has used what it got for it', async () => {
  const signedIn = await call('POST', '/app/user/login/password', {
    phone: '13800000001',
    password: 'abc123',
  })
  const { refreshToken } = signedIn.data
  const refresh = () => call('POST', '/app/user/login/refreshToken', { refreshToken })

  // The first answer is dropped, as if it had got lost on the way, so the old token must work once
  // more. The request with the second answer's token then retires it.
  expect(await refresh()).toMatchObject({ code: 1000 })
  const answerThatArrived = await refresh()
  await call('GET', '/app/user/info/person', undefined, answerThatArrived.data.token)
  expect(await refresh()).toMatchObject({ code: 1001, message: '登录已过期，请重新登录' })
})
