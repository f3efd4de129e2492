export {
  find,
  has,
  type Lifecycle,
  lazyPut,
  processScope,
  put,
  Scope,
  type Type,
} from './Scope'
export { useController } from './useController'
