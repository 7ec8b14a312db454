/*
 * Fills the context through which core code gets its loading, failure, progress and text
 * components, so that it can show them without importing from `@/ui`. The provider hands down one
 * fixed set to everything inside it.
 */
import type { ReactNode } from 'react'
import { type CoreScreens, CoreScreensContext } from '@/core/screens/context'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Text } from '@/ui/primitives/text/Text'
import { IllustrationMessage } from './illustrations/IllustrationMessage'
import { ProgressBar } from './windows/ProgressBar'

/**
 * Made once, outside the component: a new object at each render would make every reader of the
 * context render again.
 */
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
