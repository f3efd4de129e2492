interface Content {
  /** A later notification with the same tag replaces this one. */
  tag: string
  title: string
  body: string
}

/** What the phone shows while the application isn't in front. A tap on a notification brings the application back. */
export const notifications = {
  /** Shows a notification. Does nothing if the user hasn't allowed them. */
  async show({ title, ...options }: Content) {
    if (globalThis.Notification?.permission !== 'granted') return
    await navigator.serviceWorker.register('/worker.js')
    const worker = await navigator.serviceWorker.ready
    await worker.showNotification(title, { icon: '/icon.svg', ...options })
  },

  async cancelAll() {
    // Browsers that refuse all site data have no worker either.
    const worker = await globalThis.navigator?.serviceWorker?.getRegistration().catch(() => undefined)
    for (const notification of (await worker?.getNotifications()) ?? []) notification.close()
  },
}
