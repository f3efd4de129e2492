/**
 * When the user leaves for another address, such as that of a payment, Safari freezes the page and keeps it for the way
 * back. A database transaction that runs just then would never end, and block the database for the next page of the
 * application. So they are aborted here. On the way back the page is loaded anew, as it is in other browsers: those
 * don't freeze a page that has an open connection.
 */
const running = new Set<IDBTransaction>()
const { prototype } = IDBDatabase
const begin = prototype.transaction

prototype.transaction = function (...args) {
  const transaction = begin.apply(this, args)
  running.add(transaction)
  for (const type of ['complete', 'abort'])
    transaction.addEventListener(type, () => running.delete(transaction))
  return transaction
}

addEventListener('pagehide', ({ persisted }) => {
  if (!persisted) return
  // Other listeners store something when the page is hidden, which they hear after this.
  prototype.transaction = () => {
    throw new DOMException('The page is being left', 'InvalidStateError')
  }
  for (const transaction of running) {
    try {
      transaction.abort()
    } catch {
      // It is ending by itself.
    }
  }
})

addEventListener('pageshow', ({ persisted }) => persisted && location.reload())

export {}
