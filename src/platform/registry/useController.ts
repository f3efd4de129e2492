import { createContext, useContext } from 'react'
import { processScope, type Type } from './Scope'

export const ScopeContext = createContext(processScope)

/** The object of this type that belongs to the page around the view, else the process's. */
export function useController<T>(type: Type<T>): T {
  return useContext(ScopeContext).find(type)
}
