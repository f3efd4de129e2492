import { expect, it, vi } from 'vitest'
import { findCamera } from './findCamera'

it.each<[string, string[], 'front' | 'back', string | undefined]>([
  ['by its name', ['Camera 0, Facing back', 'Camera 1, Facing front'], 'front', '1'],
  ['by its Chinese name', ['前置摄像头', '后置摄像头'], 'back', '1'],
  ['as the other one', ['cam0', 'cam1'], 'front', '1'],
  ['nowhere', ['cam0'], 'back', undefined],
])('finds a camera %s', async (_, labels, side, found) => {
  const cameras = labels.map((label, at) => ({ kind: 'videoinput', label, deviceId: String(at) }))
  const microphone = { kind: 'audioinput', label: 'front', deviceId: 'microphone' }
  vi.stubGlobal('navigator', { mediaDevices: { enumerateDevices: async () => [microphone, ...cameras] } })
  expect(await findCamera(side, '0')).toBe(found)
})
