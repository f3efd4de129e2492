import { Trash2 } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { TagLabel } from '@/design/tag/TagLabel'
import type { SearchHistory } from './SearchHistory'
import styles from './SearchHistoryView.module.css'

interface Props {
  history: SearchHistory
  /** A word is searched for again. */
  onChoose: (word: string) => void
}

export const SearchHistoryView = observer(function SearchHistoryView({ history, onChoose }: Props) {
  return (
    <section className={styles.history}>
      <header>
        <h2>历史搜索</h2>
        <button
          type="button"
          className={styles.clear}
          aria-label="清空历史搜索"
          onClick={() => history.clear()}
        >
          <Icon of={Trash2} size={16} />
        </button>
      </header>
      <div className={styles.words}>
        {history.words.map((word) => (
          <TagLabel
            key={word}
            background="#fff"
            radius={14}
            className={styles.word}
            onPress={() => onChoose(word)}
          >
            {word}
          </TagLabel>
        ))}
      </div>
    </section>
  )
})
