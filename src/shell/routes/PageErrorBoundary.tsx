import { Component, type ErrorInfo, type ReactNode } from 'react'
import { useLocation } from '@/core/router/context'
import { reloadNewestVersion } from '../updates/reload'
import { PageRetryButton } from './PageRetryButton'
import { RenderErrorView } from './RenderErrorView'

/** Keeps what breaks in its children from taking the app around them along. */
export function PageErrorBoundary({ children }: { children: ReactNode }) {
  const { pathname } = useLocation()
  return <Boundary pathname={pathname}>{children}</Boundary>
}

interface BoundaryProps {
  /** Elsewhere there is another try. */
  pathname: string
  children: ReactNode
}

interface BoundaryState {
  failure?: { error: unknown }
  componentStack?: string | null
}

/** A part of the app that isn't on the server any more, since there is a newer version. */
const isMissingModule = (error: unknown) =>
  error instanceof Error && /dynamically imported module|importing a module script/i.test(error.message)

class Boundary extends Component<BoundaryProps, BoundaryState> {
  override state: BoundaryState = {}

  static getDerivedStateFromError = (error: unknown): BoundaryState => ({ failure: { error } })

  override componentDidCatch(_: unknown, { componentStack }: ErrorInfo) {
    this.setState({ componentStack })
  }

  override componentDidUpdate(before: BoundaryProps) {
    if (this.state.failure && before.pathname !== this.props.pathname) this.reset()
  }

  reset = () => this.setState({ failure: undefined, componentStack: undefined })

  override render() {
    const { failure, componentStack } = this.state
    if (!failure) return this.props.children
    return (
      <RenderErrorView error={failure.error} componentStack={componentStack}>
        <PageRetryButton onClick={isMissingModule(failure.error) ? reloadNewestVersion : this.reset} />
      </RenderErrorView>
    )
  }
}
