/*
 * Shows the message of an error that was thrown while drawing, with the children, such as a retry
 * button, below it. In debug mode it also lists the components that the error came through, read
 * from React's component stack.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { appConfig } from '@/core/api/config'
import { getErrorMessage } from '@/core/api/errors'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { Heading } from '@/ui/primitives/text/Heading'
import {
  fontFamily,
  fontSize,
  fontWeight,
  radius,
  space,
  surfaceBackground,
  themeColor,
} from '@/ui/theme/styles'
import { FailureArea } from './FailureArea'

interface RenderErrorViewProps {
  error: unknown
  /**
   * Missing on the first draw after a failure: the boundary only sets it in componentDidCatch,
   * which runs later.
   */
  componentStack?: string | null
  children?: ReactNode
}

/** The components of a stack, innermost first: "Name@address" or "at Name (address)" by browser. */
const readComponentNames = (componentStack: string): string[] =>
  [...componentStack.matchAll(/^\s*(?:at )?([A-Z]\w*)(?:@| \()/gm)].map(([, name = '']) => name)

/** A page that broke while it was drawn. */
export function RenderErrorView({ error, componentStack, children }: RenderErrorViewProps) {
  const t = useBundleTranslator('errors')
  // A line "at Planning (app.js:1:2)" gives "Planning", while "at div" is left out, since a name
  // has to start with a capital. Outside debug mode the list stays empty and its box isn't drawn.
  const names = appConfig.debug && componentStack ? readComponentNames(componentStack) : []
  return (
    <FailureArea>
      <IllustrationMessage image="ScriptError">
        <Heading element="h2" color="warning" icon="bug">
          {t('broken-page')}
        </Heading>
        <Details>
          <ErrorText>{getErrorMessage(error)}</ErrorText>
          {names.length > 0 && (
            <Components>
              {names.map((name, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a component may be in the stack more than once
                <span key={index}>
                  {index > 0 && <IconGlyph icon="chevron-left" size="sm" />} {name}
                </span>
              ))}
            </Components>
          )}
        </Details>
        {children}
      </IllustrationMessage>
    </FailureArea>
  )
}

const Details = styled.div`
  max-width: 100%;
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

/**
 * A message can hold a long address without spaces; it breaks anywhere so as not to push the box
 * wider than the page.
 */
const ErrorText = styled.p`
  margin: 0;
  font-family: ${fontFamily('fixedWidth')};
  font-weight: ${fontWeight('bold')};
  color: ${themeColor('danger')};
  overflow-wrap: anywhere;
`

const Components = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(0, 1)};
  margin-top: ${space(2)};
  font-size: ${fontSize(1)};
`
