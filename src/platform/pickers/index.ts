export { openCamera } from './openCamera'
export { pickFiles } from './pickFiles'
