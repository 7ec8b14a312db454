import type { ReactNode } from 'react'
import { type CoreScreens, CoreScreensContext } from '@/core/screens/context'
import { IllustrationMessage } from './illustrations/IllustrationMessage'
import { CenteredContent } from './primitives/CenteredContent'
import { LoadingScreen } from './primitives/LoadingScreen'
import { Markdown } from './primitives/Markdown'
import { Text } from './primitives/Text'
import { ProgressBar } from './windows/ProgressBar'

const screens: CoreScreens = {
  LoadingScreen,
  FailureScreen: ({ title }) => (
    <CenteredContent>
      <div role="alert">
        <IllustrationMessage image="Error" title={title} />
      </div>
    </CenteredContent>
  ),
  BusyBar: ProgressBar,
  Markdown,
  DangerText: ({ children }) => <Text color="danger">{children}</Text>,
}

/** Lets the core services draw with the design system. */
export const CoreScreensProvider = ({ children }: { children: ReactNode }) => (
  <CoreScreensContext value={screens}>{children}</CoreScreensContext>
)
