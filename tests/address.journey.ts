/*
 * Follows one person without addresses through the address form, from the first entry to the
 * deletion. On the way the form is sent without a region, reloaded half filled and refused by the
 * server, and what was typed has to outlast it. The result is checked on the page and in the
 * server's own data.
 */
import { journey } from '@tests/journey'
import { expect } from 'vitest'

journey(
  'a first shipping address: written, refused, saved, changed, deleted',
  async ({ server, openApp, moveClock }) => {
    const page = await openApp('小美', '/user/address')
    await page.getByText('暂无数据').waitFor()

    await page.getByRole('button', { name: '添加地址' }).click()
    await page.getByLabel('收货人').fill('小美')
    await page.getByLabel('手机号码').fill('13800000004')
    await page.getByLabel('详细地址').fill('外滩1号')
    await page.getByRole('button', { name: '保存' }).click()
    await page.getByText('请选择地区').waitFor()
    await moveClock(2000)

    await page.getByLabel('所在地区').click()
    await page.getByRole('button', { name: '重庆市' }).waitFor()
    // Reloaded with the regions open and nothing saved yet: the text typed before has to come
    // back.
    await page.reload()
    await expect.poll(() => page.getByLabel('详细地址').inputValue()).toBe('外滩1号')

    await page.getByLabel('所在地区').click()
    // Without `exact`, '县' would also match '城口县', as names are otherwise compared by part.
    for (const name of ['重庆市', '县', '城口县'])
      await page.getByRole('button', { name, exact: true }).click()

    server.switches.fail('/api/app/user/address/add', { times: 1 })
    // Listens before the click, so that a quick answer isn't missed.
    const refusal = page.waitForResponse((response) => response.status() === 500)
    await page.getByRole('button', { name: '保存' }).click()
    await refusal
    expect(await page.getByLabel('收货人').inputValue()).toBe('小美')
    await moveClock(2000)
    await page.getByRole('button', { name: '保存' }).click()

    await page.getByText('小美 13800000004').waitFor()
    await page.getByRole('button', { name: '默认', exact: true }).waitFor()
    // The array has to match in length too, so the refused attempt may not have left a second
    // address. The three chosen levels are stored as one code, joined by commas.
    expect(server.world.addresses.of('1004')).toMatchObject([
      { regionCode: '50,5002,500229', isDefault: true },
    ])

    await page.getByRole('button', { name: '修改' }).click()
    await page.getByLabel('详细地址').fill('葛城街道2号')
    await page.getByRole('button', { name: '保存' }).click()
    await page.getByText('葛城街道2号').waitFor()

    await page.getByRole('button', { name: '删除' }).click()
    await page.getByRole('button', { name: '删除地址' }).click()
    await page.getByText('暂无数据').waitFor()
  },
)
