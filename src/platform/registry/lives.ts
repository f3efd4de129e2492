import { Account } from './Account'
import { Scope, type Type } from './Scope'

/** The objects that live as long as the application. */
export const processScope = new Scope('process')

/** The objects of whoever is signed in. */
export const account = new Account(processScope)

// While an object or a page is being made, these functions use its own scope. At any other time `put` registers for
// the whole process, and `find` begins with the account.
export const put = <T extends object>(type: Type<T>, value: T) =>
  (Scope.current ?? processScope).put(type, value)
export const lazyPut = <T extends object>(type: Type<T>, make?: () => T) =>
  (Scope.current ?? processScope).lazyPut(type, make)
export const find = <T>(type: Type<T>) => (Scope.current ?? account).find(type)
export const has = (type: Type<unknown>) => (Scope.current ?? account).has(type)
