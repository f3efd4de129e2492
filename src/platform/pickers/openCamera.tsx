import { nav } from '../navigation'
import { CameraController, type CameraOptions } from './camera/CameraController'
import { CameraView } from './camera/CameraView'
import { pickFiles } from './pickFiles'

/** The camera screen. Answers the picture or video taken; undefined when it was left without one. */
export async function openCamera(options: CameraOptions = {}): Promise<File | undefined> {
  if (!navigator.mediaDevices) {
    const [file] = await pickFiles({ accept: options.video ? 'image/*,video/*' : 'image/*', capture: true })
    return file
  }
  const camera = new CameraController(options)
  camera.start()
  const file = await nav.show<File>((close) => <CameraView camera={camera} close={close} />, {
    kind: 'screen',
  })
  camera.close()
  return file
}
