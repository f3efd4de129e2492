import { type ReactNode, useEffect, useState } from 'react'
import type { ProductDetails } from '@/api/records/shop/ProductDetails'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { HtmlView } from '@/design/markdown/HtmlView'
import styles from './ProductDescription.module.css'

/** The long description of the product: pictures if there are any, otherwise text. */
export function ProductDescription({ product }: { product: ProductDetails }) {
  const text = product.richDesc.trim()
  const pictures = filled(product.detailPics)
  return (
    <section>
      <h2 className={styles.title}>商品详情</h2>
      {pictures.length || text ? (
        <div className={styles.card}>
          <Content pictures={pictures.length ? pictures : picturesOf(text)} text={text} />
        </div>
      ) : (
        <p className={styles.none}>暂无详情</p>
      )}
    </section>
  )
}

function Content({ pictures, text }: { pictures: string[]; text: string }): ReactNode {
  if (pictures.length)
    return pictures.map((src, i) => (
      <NetworkPicture key={i} src={src} eager ring className={styles.picture} />
    ))
  return /^https?:\/\//.test(text) ? <RemoteHtml address={text} /> : <Html>{text}</Html>
}

/** A description that is a web page of its own, loaded from `address`. */
function RemoteHtml({ address }: { address: string }) {
  const [html, setHtml] = useState<string | null>(null)
  useEffect(() => {
    const life = new AbortController()
    // The page may be on another company's server, which mustn't learn anything about the user.
    fetch(address, { signal: life.signal, credentials: 'omit', referrerPolicy: 'no-referrer' })
      .then((answer) => (answer.ok ? answer.text() : ''))
      .catch(() => '')
      .then((text) => {
        if (!life.signal.aborted) setHtml(text)
      })
    return () => life.abort()
  }, [address])
  if (html === null) return <div className={styles.spinner} role="status" aria-label="加载中" />
  return html.trim() ? <Html>{html}</Html> : <p className={styles.failed}>详情加载失败</p>
}

const Html = ({ children }: { children: string }) => (
  <div className={styles.text}>
    <HtmlView>{children}</HtmlView>
  </div>
)

const filled = (addresses: string[]) => addresses.map((address) => address.trim()).filter(Boolean)

const picturesOf = (html: string) =>
  filled([...html.matchAll(/<img[^>]*src\s*=\s*['"]([^'"]+)['"][^>]*>/gi)].map(([, address = '']) => address))
