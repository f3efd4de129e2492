/**
 * Safari freezes a page that is left for another address, such as that of a payment, and keeps it for the way back. What
 * the page was reading or storing just then would never end, and the next page of the application would wait for that. So
 * it ends here. Whoever comes back starts anew, as in other browsers, which don't freeze a page that has a connection.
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
  // Some write only when they hear that nobody sees them any more, which is after this.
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
