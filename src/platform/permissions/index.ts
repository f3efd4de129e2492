export { openAppSettings } from './openAppSettings'
export { type Permission, type PermissionStatus, permissions } from './permissions'
