type Answer<Result> = { result: Result } | { error: string }

/** Hands a piece of work to a worker that lives for it alone: taps stay quick, and its memory goes with it. */
export function askWorker<Job, Result>(worker: Worker, job: Job): Promise<Result> {
  return new Promise<Result>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Answer<Result>>) =>
      'result' in data ? resolve(data.result) : reject(new Error(data.error))
    worker.onerror = ({ message }) => reject(new Error(message))
    worker.postMessage(job)
  }).finally(() => worker.terminate())
}

/** The worker's side. */
export function answerJobs<Job, Result>(work: (job: Job) => Promise<Result>) {
  addEventListener('message', async ({ data }: MessageEvent<Job>) => {
    try {
      postMessage({ result: await work(data) } satisfies Answer<Result>)
    } catch (error) {
      postMessage({ error: String(error) } satisfies Answer<Result>)
    }
  })
}
