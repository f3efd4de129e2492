import { observableShallow } from 'mobx'
import type { ReactNode } from 'react'
import { ScopeContext } from '../registry/useController'
import { leaveFullScreen } from '../screen/leaveFullScreen'
import { nav } from './Navigator'
import { newId, OpenPage } from './OpenPage'
import { PageContentView } from './PageContent'
import type { Route, RouteArgs, RouteName } from './routes'

interface FloatOptions {
  /** The view disappears when this signal aborts. */
  signal: AbortSignal
  /** Draws the view above dialogs and sheets too, as for an incoming call. */
  aboveDialogs?: boolean
  /** Runs when the phone's back key is pressed while the view is there. */
  onBack?: () => void
}

interface Float {
  id: string
  view: ReactNode
  aboveDialogs: boolean
}

class Floats {
  @observableShallow accessor shown: Float[] = []
}

export const floats = new Floats()

/**
 * Draws something above all pages, whichever they are, for as long as its owner lives. The pages go on taking taps
 * where it leaves room; its view lies in a layer as large as the screen.
 */
export function float(view: ReactNode, { signal, aboveDialogs = false, onBack }: FloatOptions) {
  if (signal.aborted) return
  const entry = { id: newId(), view, aboveDialogs }
  floats.shown.push(entry)
  const releaseBack = onBack && nav.holdBack(onBack)
  signal.addEventListener('abort', () => {
    floats.shown = floats.shown.filter((other) => other !== entry)
    releaseBack?.()
  })
}

/** Opens a page above everything, until it is closed or `signal` ends. Those below come and go meanwhile. */
export function floatPage<N extends RouteName>(name: N, args: RouteArgs<N>, signal: AbortSignal) {
  const route = nav.options.routes[name] as Route<unknown, unknown>
  const page = new OpenPage({ kind: 'page', name, args, route }, () => {
    if (page.isClosed) return
    nav.covers = nav.covers.filter((other) => other !== page)
    page.end(undefined)
  })
  const close = () => page.close()
  leaveFullScreen()
  signal.addEventListener('abort', close, { signal: page.signal })
  nav.covers.push(page)
  const view = (
    <ScopeContext value={page.scope}>
      <PageContentView content={page.content!} pending={() => null} />
    </ScopeContext>
  )
  float(view, { signal: page.signal, aboveDialogs: true, onBack: close })
}
