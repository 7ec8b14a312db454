import { Component, type ErrorInfo, type ReactNode } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useLocation } from '@/core/router/context'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/layout/Flex'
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

/** A reload would empty the forms in other tabs: it is only done by who asks for it. */
function MissingScreen({ onRetry }: { onRetry: () => void }) {
  const t = useBundleTranslator('errors')
  const translateVersion = useBundleTranslator('main.new-version')
  return (
    <PageErrorView error={t('missing-screen')}>
      <Flex wrap gap={2} justifyContent="center">
        <PageRetryButton onClick={onRetry} />
        <Button plain label={translateVersion('refresh')} onClick={() => void reloadNewestVersion()} />
      </Flex>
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
    if (isMissingModule(failure.error)) return <MissingScreen onRetry={this.reset} />
    return (
      <RenderErrorView error={failure.error} componentStack={componentStack}>
        <PageRetryButton onClick={this.reset} />
      </RenderErrorView>
    )
  }
}
