import { Component, type ErrorInfo, type ReactNode } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useLocation } from '@/core/router/context'
import { reloadNewestVersion } from '../updates/reload'
import { PageErrorView } from './PageErrorView'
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

/** A part of the app that didn't come, or isn't on the server any more since there is a newer version. */
const isMissingModule = (error: unknown) =>
  error instanceof Error && /dynamically imported module|importing a module script/i.test(error.message)

function MissingScreen() {
  const t = useBundleTranslator('errors')
  return (
    <PageErrorView error={t('missing-screen')}>
      <PageRetryButton onClick={reloadNewestVersion} />
    </PageErrorView>
  )
}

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
    if (isMissingModule(failure.error)) return <MissingScreen />
    return (
      <RenderErrorView error={failure.error} componentStack={componentStack}>
        <PageRetryButton onClick={this.reset} />
      </RenderErrorView>
    )
  }
}
