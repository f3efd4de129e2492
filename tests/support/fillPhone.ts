import 'fake-indexeddb/auto'
import { onTestFinished, vi } from 'vitest'

interface EndableTransaction extends IDBTransaction {
  _abort(name: string): void
}

/**
 * From now on the databases whose names begin with `name` take nothing more while `isFull`: what writes into them ends
 * as it does in browsers.
 */
export function fillPhone(name: string, isFull: () => boolean) {
  const { put } = IDBObjectStore.prototype
  const full = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (
    this: IDBObjectStore,
    ...given
  ) {
    const request = put.apply(this, given)
    const transaction = this.transaction as EndableTransaction
    if (transaction.db.name.startsWith(name) && isFull())
      queueMicrotask(() => transaction.error ?? transaction._abort('QuotaExceededError'))
    return request
  })
  onTestFinished(() => void full.mockRestore())
}
