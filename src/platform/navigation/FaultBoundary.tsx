import { Component, type ReactNode } from 'react'

interface Props {
  children: ReactNode
  /** Stands in for what can't be drawn; without it there is nothing. */
  fallback?: (retry: () => void) => ReactNode
}

/** A page that fails to draw takes no other with it. */
export class FaultBoundary extends Component<Props> {
  override readonly state = { hasFailed: false }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  override componentDidCatch(error: unknown) {
    // It stays a fault of ours, for the log and for tests.
    reportError(error)
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children
    return this.props.fallback?.(() => this.setState({ hasFailed: false }))
  }
}
