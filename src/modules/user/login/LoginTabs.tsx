import styles from './LoginTabs.module.css'

interface Props {
  passwordLogin: boolean
  onChange: (passwordLogin: boolean) => void
}

const TABS = [
  { label: '手机登录', passwordLogin: false },
  { label: '账号登录', passwordLogin: true },
]

export function LoginTabs({ passwordLogin, onChange }: Props) {
  return (
    <div className={styles.tabs} role="tablist" data-password={passwordLogin}>
      {TABS.map((tab) => (
        <button
          key={tab.label}
          type="button"
          role="tab"
          aria-selected={tab.passwordLogin === passwordLogin}
          onClick={() => onChange(tab.passwordLogin)}
        >
          <span>{tab.label}</span>
        </button>
      ))}
    </div>
  )
}
