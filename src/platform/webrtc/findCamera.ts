export type CameraSide = 'front' | 'back'

const WORDS: Record<CameraSide, string[]> = {
  front: ['front', 'user', 'facetime', '前'],
  back: ['back', 'rear', 'environment', '后'],
}

/** The camera on this side of the phone, by its name; if none has such a name, any but the one in use. */
export async function findCamera(side: CameraSide, usedId?: string): Promise<string | undefined> {
  const devices = await navigator.mediaDevices.enumerateDevices()
  const cameras = devices.filter(({ kind }) => kind === 'videoinput')
  const named = cameras.find(({ label }) => WORDS[side].some((word) => label.toLowerCase().includes(word)))
  return (named ?? cameras.find(({ deviceId }) => deviceId !== usedId))?.deviceId
}
