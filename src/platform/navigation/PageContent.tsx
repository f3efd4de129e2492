import { observable, observableRef } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useContext, useEffect, useState } from 'react'
import type { Scope } from '../registry'
import { ScopeContext } from '../registry/useController'
import { FaultBoundary } from './FaultBoundary'
import type { PageDefinition, PageLoader } from './routes'

/** Shown while a page's module is on its way, and with `retry` when it didn't arrive. */
export type Pending = (retry?: () => void) => ReactNode

/** A page's module, fetched and bound in its scope when the page is first shown. */
export class PageContent {
  @observableRef accessor definition: PageDefinition | null = null
  @observable accessor hasFailed = false
  private isLoading = false

  constructor(
    private readonly fetch: PageLoader,
    readonly scope: Scope,
    private readonly args?: unknown,
  ) {}

  async load() {
    if (this.isLoading || this.definition) return
    this.isLoading = true
    this.hasFailed = false
    try {
      const module = this.fetch()
      this.open(module instanceof Promise ? await module : module)
    } catch (error) {
      console.error(`Opening ${this.scope.name}:`, error)
      this.hasFailed = true
    } finally {
      this.isLoading = false
    }
  }

  private open({ default: definition }: { default?: PageDefinition }) {
    if (this.scope.isClosed) return
    if (!definition) throw new Error('The module has no page as its default export')
    this.scope.run(() => definition.bind?.(this.args as never))
    this.definition = definition
  }
}

export const PageContentView = observer(function PageContentView(props: {
  content: PageContent
  pending: Pending
}) {
  const { content, pending } = props
  useState(() => void content.load())
  const View = content.definition?.view
  useEffect(() => {
    if (!View) return
    const frame = requestAnimationFrame(() => content.scope.ready())
    return () => cancelAnimationFrame(frame)
  }, [View, content])
  if (View) {
    return (
      <FaultBoundary fallback={pending}>
        <View />
      </FaultBoundary>
    )
  }
  return pending(content.hasFailed ? () => content.load() : undefined)
})

/** A page inside another one, as the tabs are: it shares the outer page's scope and loads when first drawn. */
export function PageOutlet({ load, pending }: { load: PageLoader; pending: Pending }) {
  const scope = useContext(ScopeContext)
  const [content] = useState(() => new PageContent(load, scope))
  return <PageContentView content={content} pending={pending} />
}
