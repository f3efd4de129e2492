import { useEffect, useRef, useState } from 'react'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import { clipboard } from '@/platform/clipboard'
import styles from './CopyMenu.module.css'

interface Props {
  /** Gives the whole text of the message with this id. */
  textOf: (uuid: string) => string
}

/**
 * A button below selected text that copies the whole message. The phone's own menu, above the selection, can't offer
 * that.
 */
export function CopyMenu({ textOf }: Props) {
  const layer = useRef<HTMLDivElement>(null)
  const [place, move] = useState<{ uuid: string; top: number } | null>(null)
  useEffect(() => {
    const life = new AbortController()
    for (const event of ['selectionchange', 'scroll'])
      document.addEventListener(event, () => move(selectedPlace(layer.current!)), {
        signal: life.signal,
        capture: true,
        passive: true,
      })
    return () => life.abort()
  }, [])
  const copy = async ({ uuid }: { uuid: string }) => {
    getSelection()?.removeAllRanges()
    await clipboard.write(textOf(uuid))
    showSnackbar('提示', '已复制')
  }
  return (
    <div ref={layer} className={styles.layer}>
      {place && (
        <button
          type="button"
          style={{ top: place.top }}
          // Without this the tap would end the selection, and the button would disappear before its click.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => void copy(place)}
        >
          复制全部
        </button>
      )}
    </div>
  )
}

function selectedPlace(layer: HTMLElement) {
  const selection = getSelection()
  const message = selection?.anchorNode?.parentElement?.closest<HTMLElement>('[data-copies]')
  if (!message || selection!.isCollapsed || !layer.parentElement!.contains(message)) return null
  const room = layer.getBoundingClientRect()
  const bottom = selection!.getRangeAt(0).getBoundingClientRect().bottom - room.top
  if (bottom < 0) return null
  return { uuid: message.dataset.copies!, top: Math.min(bottom + 12, room.height - 60) }
}
