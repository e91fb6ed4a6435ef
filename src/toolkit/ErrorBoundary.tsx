import { Component, type ReactNode } from 'react'

/** Draws what stands in place of a view that failed; `retry` draws the view anew. */
export type ErrorViewBuilder = (retry: () => void) => ReactNode

interface Props {
  view: ErrorViewBuilder
  /** Told of every error that is caught. */
  onError: ((error: unknown) => void) | undefined
  children: () => ReactNode
}

/** Keeps an error in one screen from blanking the module. */
export class ErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  override componentDidCatch(error: unknown) {
    this.props.onError?.(error)
  }

  private readonly retry = () => this.setState({ failed: false })

  override render() {
    if (this.state.failed) return this.props.view(this.retry)
    return <Built build={this.props.children} />
  }
}

/** Runs the builder below the boundary, so that its own errors are caught too. */
function Built({ build }: { build: () => ReactNode }) {
  return build()
}

interface LastBoundaryProps {
  onError: (error: unknown) => void
  children: ReactNode
}

/**
 * Around everything, for errors outside all other boundaries, such as that of a screen which fails while it is taken
 * away. The view that failed stays as it was. Uncaught, such an error would break off the drawing of all others midway.
 */
export class LastBoundary extends Component<LastBoundaryProps> {
  override componentDidCatch(error: unknown) {
    this.props.onError(error)
    // An error counts as caught only where it leads to another drawing.
    this.setState({})
  }

  override render() {
    return this.props.children
  }
}
