interface PickOptions {
  /** MIME types with wildcards, as `image/*,video/*`; any file without it. */
  accept?: string
  multiple?: boolean
  /** Takes a new picture with the phone's own camera application. */
  capture?: boolean
}

let endEarlier = () => {}

/** Opens the phone's own picker. Answers an empty list if the person leaves without a choice. */
export function pickFiles({ accept = '', multiple = false, capture = false }: PickOptions = {}) {
  // Older browsers don't tell when a picker is left; opening the next one ends the wait.
  endEarlier()
  return new Promise<File[]>((resolve) => {
    endEarlier = () => resolve([])
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = multiple
    if (capture) input.capture = 'environment'
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })
}
