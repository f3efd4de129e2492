export { CodeCamera, hasCamera } from './CodeCamera'
export { codeReader, readPicture } from './codeReader'
