import { expect, it } from 'vitest'
import { tuneOffer } from './tuneOffer'

const ENCODER =
  'x-google-max-bitrate=450;x-google-max-keyframe-interval=20;x-google-max-qp=28;x-google-max-quantization=28;' +
  'x-google-min-bitrate=350;x-google-min-qp=22;x-google-min-quantization=22;x-google-start-bitrate=400'

const tuned = (...lines: string[]) => tuneOffer(`${lines.join('\r\n')}\r\n`).split('\r\n')

it('limits the picture of an offer, and nothing else', () => {
  const sound = ['v=0', 'm=audio 9 RTP 111', 'c=IN IP4 0.0.0.0', 'b=AS:64', 'a=fmtp:111 minptime=10']
  const codecs = ['a=rtpmap:102 H264/90000', 'a=rtpmap:103 rtx/90000', 'a=rtpmap:96 VP8/90000']
  expect(
    tuned(
      ...sound,
      'm=video 9 RTP 102 103 96',
      'c=IN IP4 0.0.0.0',
      'b=AS:2000',
      ...codecs,
      'a=fmtp:102 level-asymmetry-allowed=1;packetization-mode=1;x-google-max-bitrate=2500',
      'a=fmtp:103 apt=102',
    ),
  ).toEqual([
    ...sound,
    'm=video 9 RTP 102 103 96',
    'c=IN IP4 0.0.0.0',
    'b=AS:450',
    'b=TIAS:450000',
    ...codecs,
    `a=fmtp:102 level-asymmetry-allowed=1;packetization-mode=1;${ENCODER}`,
    'a=fmtp:103 apt=102',
    '',
  ])
})
