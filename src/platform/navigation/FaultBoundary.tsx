import { Component, type ReactNode } from 'react'

interface Props {
  children: ReactNode
  /** Shows instead of the view that can't be drawn. Without it nothing shows. */
  fallback?: (retry: () => void) => ReactNode
}

/** A page that fails to draw takes no other with it. */
export class FaultBoundary extends Component<Props> {
  override readonly state = { hasFailed: false }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  override componentDidCatch(error: unknown) {
    // The error is still reported, so that the log and the tests notice it.
    reportError(error)
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children
    return this.props.fallback?.(() => this.setState({ hasFailed: false }))
  }
}
