/*
 * Catches errors thrown while the tree below it is drawn and shows a page with a reload button
 * instead.
 */
import { Component, type ReactNode } from 'react'
import { GuardPage } from '@/shell/guards/GuardPage'
import { LogoutOffer } from '@/shell/sign-in/LogoutOffer'
import { Button } from '@/ui/buttons/Button'
import { Paragraph } from '@/ui/primitives/text/Text'

/** Stands in place of an app that can't be drawn, so that nobody is left with an empty page. */
export class StartErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  /**
   * Nothing sets this back to false, so the children return only after a reload or a new mount of
   * the boundary.
   */
  static getDerivedStateFromError = () => ({ hasFailed: true })

  override render() {
    return this.state.hasFailed ? <FailedStart /> : this.props.children
  }
}

/**
 * The texts are written out because AppRoot also uses the boundary above I18nProvider.
 */
const FailedStart = () => (
  <GuardPage title="Er ging iets mis" titleColor="danger" icon="exclamation-triangle" image="ScriptError">
    <Paragraph>
      De pagina kan niet verder, misschien omdat er intussen een nieuwe versie is. Ververs de pagina om door
      te gaan.
    </Paragraph>
    <Button label="Ververs de pagina" icon="refresh" onClick={() => window.location.reload()} />
    <LogoutOffer />
  </GuardPage>
)
