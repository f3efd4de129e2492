export { account, find, has, lazyPut, processScope, put } from './lives'
export { type Lifecycle, Scope, type Type } from './Scope'
export { useController } from './useController'
