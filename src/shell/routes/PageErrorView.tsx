import type { ReactNode } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { Heading } from '@/ui/primitives/Heading'
import { Paragraph } from '@/ui/primitives/Text'
import { FailureArea } from './FailureArea'

/** A page whose records could not be read. */
export const PageErrorView = ({ error, children }: { error: unknown; children?: ReactNode }) => (
  <FailureArea>
    <IllustrationMessage image="Error">
      <Heading element="h2" color="warning" icon="exclamation-triangle">
        Foutmelding!
      </Heading>
      <Paragraph>{getErrorMessage(error)}</Paragraph>
      {children}
    </IllustrationMessage>
  </FailureArea>
)
