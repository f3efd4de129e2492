import { enterChat, write } from './support/chatWalk'
import { journey } from './support/journey'

journey('two friends write to each other', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '小红')
  await enterChat(hong, '小明')
  await write(ming, '周六去爬山吗？')
  await hong.getByText('周六去爬山吗？').waitFor()
  await write(hong, '去！几点出发？')
  await ming.getByText('去！几点出发？').waitFor()
})
