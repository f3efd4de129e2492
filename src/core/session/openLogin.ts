import { nav } from '@/platform/navigation'

/** Opens "/login", or waits for the one that is open, and answers whether the user signed in. */
export async function openLogin(): Promise<boolean> {
  const open = nav.stack.find((entry) => entry.name === '/login')
  return (await (open ? open.closed : nav.to('/login'))) === true
}
