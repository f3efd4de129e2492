import type { Page } from 'playwright-core'

/** Opens the chat with a person or group from the list of chats. */
export async function enterChat(page: Page, name: string) {
  await page.getByRole('navigation').getByText('消息').click()
  await page.getByRole('button', { name: new RegExp(`^${name}`) }).click()
}

export async function write(page: Page, text: string) {
  await page.getByLabel('输入消息').fill(text)
  await page.getByRole('button', { name: '发送', exact: true }).click()
}

/** Presses a message for long and chooses an entry of its menu. */
export async function choose(page: Page, message: string, action: string) {
  await page.getByText(message, { exact: true }).last().click({ delay: 600 })
  await page.getByRole('menuitem', { name: action }).click()
}
