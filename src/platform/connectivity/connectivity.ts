import { observable } from 'mobx'

type Connection = 'none' | 'wifi' | 'mobile' | 'ethernet' | 'bluetooth' | 'other'

/** What some browsers tell about the connection to the network. */
interface NetworkInformation extends EventTarget {
  type?: string
  saveData?: boolean
}
const names: Record<string, Connection> = {
  none: 'none',
  wifi: 'wifi',
  cellular: 'mobile',
  ethernet: 'ethernet',
  bluetooth: 'bluetooth',
}

const browser = globalThis.navigator as (Navigator & { connection?: NetworkInformation }) | undefined

/** The phone's connection to the network. Follow `type` with a reaction to hear of changes. */
class Connectivity {
  @observable accessor type: Connection = current()

  constructor() {
    const look = () => {
      this.type = current()
    }
    globalThis.addEventListener?.('online', look)
    globalThis.addEventListener?.('offline', look)
    browser?.connection?.addEventListener?.('change', look)
  }

  /** The user has asked the phone to spend little data. */
  get savesData() {
    return browser?.connection?.saveData === true
  }

  /** A connection of unknown kind counts as online: only a request can show whether it works. */
  get isOnline() {
    return this.type !== 'none'
  }
}

function current(): Connection {
  if (browser?.onLine === false) return 'none'
  const type = browser?.connection?.type
  // A browser that is online is believed, whatever the kind of connection says.
  return (type && type !== 'none' && names[type]) || 'other'
}

export const connectivity = new Connectivity()
