// Runs beside the sound itself, where a page that is busy can't make it lose any: hands on all that it hears.
class Tap extends AudioWorkletProcessor {
  process([[samples]]) {
    if (samples) this.port.postMessage(samples.slice())
    return true
  }
}

registerProcessor('tap', Tap)
