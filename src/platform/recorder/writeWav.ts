import { AudioSample, AudioSampleSource, BufferTarget, Output, WavOutputFormat } from 'mediabunny'

/** A sound of one channel, with samples from -1 to 1, as a file of 16 bits. */
export async function writeWav(pieces: Float32Array[], sampleRate: number): Promise<File> {
  const target = new BufferTarget()
  const output = new Output({ format: new WavOutputFormat(), target })
  const source = new AudioSampleSource({ codec: 'pcm-s16' })
  output.addAudioTrack(source)
  await output.start()
  const data = await new Blob(pieces as BlobPart[]).arrayBuffer()
  if (data.byteLength) {
    const sound = new AudioSample({ data, format: 'f32', numberOfChannels: 1, sampleRate, timestamp: 0 })
    await source.add(sound)
    sound.close()
  }
  await output.finalize()
  return new File([target.buffer!], `voice_${Date.now()}.wav`, { type: 'audio/wav' })
}
