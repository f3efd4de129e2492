import { plays } from '@tests/films'
import { flick } from '@tests/flick'
import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'

journey(
  'a member signs in from the feed, flicks on, and shares the drama they like',
  async ({ openApp, moveClock }) => {
    const page = await openApp(undefined, '/drama/list')
    await page.getByRole('button', { name: '免费体验' }).tap()
    await page.getByPlaceholder('请填写手机号码').fill('13800000001')
    await page.getByPlaceholder('请填写短信验证码').fill('123456')
    await page.getByLabel('同意用户协议和隐私政策').tap()
    await page.getByRole('button', { name: '登录', exact: true }).tap()
    await page.getByRole('button', { name: '关闭' }).tap()
    await moveClock(400)
    await page.getByRole('region', { name: '山那边的来信' }).tap()
    await plays(page, '山那边的来信')
    await flick(page, -200)
    await plays(page, '屋顶上的夏天')

    await page.getByRole('button', { name: '点赞' }).tap()
    await page.getByRole('button', { name: '点赞', pressed: true }).waitFor()
    await page.getByRole('button', { name: '分享' }).tap()
    await page.getByRole('button', { name: '复制链接' }).tap()
    await readToast(page, '复制成功')
    await page.getByRole('button', { name: '观看完整短剧' }).tap()
    await plays(page, '第1集')
    await page.getByRole('button', { name: '点赞', pressed: true }).waitFor()
  },
)
