export { CodeCamera } from './CodeCamera'
export { codeReader, readPicture } from './codeReader'
