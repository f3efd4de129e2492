import { createContext, useContext } from 'react'
import { account } from './lives'
import type { Scope, Type } from './Scope'

export const ScopeContext = createContext<Scope>(account)

/** The object of this type that belongs to the page around the view, else the account's, else the process's. */
export function useController<T>(type: Type<T>): T {
  return useContext(ScopeContext).find(type)
}
