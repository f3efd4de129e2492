import { reaction } from 'mobx'
import { lifecycle } from '../lifecycle/lifecycle'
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
  const page = nav.topPage
  // Many phones open one camera at a time, and a call may come. Nobody is filmed from the background.
  const release = reaction(
    () => nav.isCovered || nav.topPage !== page || !lifecycle.isInFront,
    (isCovered) => camera.cover(isCovered),
    { fireImmediately: true },
  )
  const file = await nav.show<File>((close) => <CameraView camera={camera} close={close} />, {
    kind: 'screen',
  })
  release()
  camera.close()
  return file
}
