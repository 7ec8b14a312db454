/*
 * Supplies the loading and failure screens that core code draws during the start. The outer
 * provider puts a full set of screens in context; the component inside it reads that set, swaps
 * two members and provides the result again to the children. Code below gets these versions
 * through the usual hook, while the other screens stay as the outer provider gave them.
 */
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useState } from 'react'
import { type CoreScreens, CoreScreensContext, useCoreScreens } from '@/core/screens/context'
import { ReloadButton } from '@/shell/guards/ReloadButton'
import { LogoutOffer } from '@/shell/sign-in/LogoutOffer'
import { CoreScreensProvider } from '@/ui/CoreScreensProvider'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { fontSize, space, themeColor } from '@/ui/theme/styles'

/** Milliseconds after which waiting needs a word. */
const patience = 5000

/** A server that never answers must not leave anyone waiting without a way on. */
function PatientLoadingScreen({ message }: { message?: string }) {
  const [isSlow, setIsSlow] = useState(false)
  // The empty dependency list counts from mount, not from the last message: when the text changes
  // after 3 seconds, the notice still comes at 5.
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), patience)
    return () => clearTimeout(timer)
  }, [])
  return (
    <Screen>
      <LoadingScreen message={message} />
      {isSlow && (
        <Notice role="status">
          Het duurt wat langer dan normaal, nog even geduld…
          <ReloadButton plain />
        </Notice>
      )}
    </Screen>
  )
}

/** What could not be loaded may come with another try. */
const FailureScreenWithRetry = ({ title }: { title: string }) => (
  <CenteredContent>
    <div role="alert">
      <IllustrationMessage image="Error" title={title}>
        <ReloadButton />
        <LogoutOffer />
      </IllustrationMessage>
    </div>
  </CenteredContent>
)

/** Lets the core services draw while the app starts. */
export const StartScreens = ({ children }: { children: ReactNode }) => (
  <CoreScreensProvider>
    <PatientScreens>{children}</PatientScreens>
  </CoreScreensProvider>
)

/**
 * Stands apart from StartScreens because the hook has to run below CoreScreensProvider to read its
 * screens.
 */
function PatientScreens({ children }: { children: ReactNode }) {
  const own = useCoreScreens()
  // The initializer runs once, so the context value keeps its identity and a render here doesn't
  // redraw every reader; later changes to own are not taken over.
  const [screens] = useState(
    (): CoreScreens => ({
      ...own,
      LoadingScreen: PatientLoadingScreen,
      FailureScreen: FailureScreenWithRetry,
    }),
  )
  return <CoreScreensContext value={screens}>{children}</CoreScreensContext>
}

const Screen = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
`

const Notice = styled.div`
  position: absolute;
  inset: auto 0 0;
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(3)};
  padding: ${space(5)};
  color: ${themeColor('muted')};
  font-size: ${fontSize(2)};
  text-align: center;
`
