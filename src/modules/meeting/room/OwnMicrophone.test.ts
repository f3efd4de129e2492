import { afterEach, expect, it } from 'vitest'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { OwnMicrophone } from './OwnMicrophone'

afterEach(() => {
  lifecycle.isInFront = true
})

const OPEN = { hasAudio: true }
const CLOSED = { hasAudio: false }
const HUSHED = { hasAudio: false, isHushed: true }

const DEEDS = {
  'the user enters as a guest': (own: OwnMicrophone) => own.enter(false, false),
  'the user enters as the host': (own: OwnMicrophone) => own.enter(true, false),
  'the user enters while all are muted': (own: OwnMicrophone) => own.enter(false, true),
  'the user opens it': (own: OwnMicrophone) => own.open(),
  'the user closes it': (own: OwnMicrophone) => own.close('user'),
  'the user is told': (own: OwnMicrophone) => own.open(),
  'the host closes it': (own: OwnMicrophone) => own.close('host'),
  'the host opens it': (own: OwnMicrophone) => own.allow('host'),
  'all are muted': (own: OwnMicrophone) => own.close('all'),
  'all may speak': (own: OwnMicrophone) => own.allow('all'),
  'the phone goes into a pocket': () => {
    lifecycle.isInFront = false
  },
  'the user looks': () => {
    lifecycle.isInFront = true
  },
}

it.each<[former: object | null | undefined, state: string, isOpen: boolean, deeds: (keyof typeof DEEDS)[]]>([
  [undefined, 'new', false, []],
  [undefined, 'user', false, ['the user enters as a guest']],
  [undefined, 'open', true, ['the user enters as the host']],
  [undefined, 'host', false, ['the host closes it', 'the user enters as the host']],
  [null, 'user', false, ['the user enters as the host']],
  [OPEN, 'open', true, ['the user enters as a guest']],
  [OPEN, 'all', false, ['all are muted', 'the user enters while all are muted']],
  [OPEN, 'open', true, ['all are muted', 'the user opens it', 'the user enters while all are muted']],
  [CLOSED, 'user', false, ['the user enters as the host']],
  [HUSHED, 'all', false, ['the user enters while all are muted']],
  [HUSHED, 'user', false, ['the user enters as a guest', 'all may speak']],

  [OPEN, 'allowed', true, ['all are muted', 'all may speak']],
  [OPEN, 'open', true, ['all are muted', 'all may speak', 'the user is told']],
  [OPEN, 'all', false, ['all are muted', 'all may speak', 'all are muted']],
  [OPEN, 'user', false, ['the user closes it', 'all are muted', 'all may speak']],
  [OPEN, 'host', false, ['the host closes it', 'all are muted', 'all may speak']],
  [OPEN, 'host', false, ['all are muted', 'the host closes it', 'all may speak']],
  [OPEN, 'open', true, ['all are muted', 'the user opens it', 'all may speak']],

  [CLOSED, 'allowed', true, ['the host opens it']],
  [CLOSED, 'user', false, ['the host opens it', 'the user closes it']],
  [CLOSED, 'allowed', true, ['the host opens it', 'all are muted', 'all may speak']],
  [OPEN, 'open', true, ['the host opens it']],

  [OPEN, 'allowed', false, ['all are muted', 'the phone goes into a pocket', 'all may speak']],
  [CLOSED, 'allowed', false, ['the host opens it', 'the phone goes into a pocket']],
  [CLOSED, 'allowed', true, ['the host opens it', 'the phone goes into a pocket', 'the user looks']],
  [OPEN, 'open', true, ['the phone goes into a pocket', 'the host opens it']],
])('of %j is %s (open: %s) after %j', (former, state, isOpen, deeds) => {
  const own = new OwnMicrophone(former as ConstructorParameters<typeof OwnMicrophone>[0])
  for (const deed of deeds) DEEDS[deed](own)
  expect([own.state, own.isOpen]).toEqual([state, isOpen])
})
