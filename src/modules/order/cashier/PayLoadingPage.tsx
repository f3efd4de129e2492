import styles from './PayLoadingPage.module.css'
import payLogo from './payLogo.svg'
import slogan from './slogan.svg'

/** The greeting of the payment company while its page loads. */
export const PayLoadingPage = () => (
  <div className={styles.page}>
    <div className={styles.brand}>
      <img src={payLogo} alt="" />
      <Letters text="湘翎支付" step={120} className={styles.name} />
      <Letters text="XIANGLING PAY" step={30} className={styles.latin} />
    </div>
    <div className={styles.slogan}>
      一 付 即 达
      <img src={slogan} alt="" />放 心 付 · 放 心 宠
    </div>
  </div>
)

/** The letters of a text appear one after the other, every `step` ms. */
const Letters = ({ text, step, className }: { text: string; step: number; className?: string }) => (
  <p className={className}>
    {[...text].map((letter, i) => (
      <span key={i} style={{ '--delay': `${i * step}ms` }}>
        {letter}
      </span>
    ))}
  </p>
)
