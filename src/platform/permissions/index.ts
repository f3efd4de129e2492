export { openAppSettings } from './openAppSettings'
export { isGranted, type Permission, type PermissionStatus, permissions } from './permissions'
