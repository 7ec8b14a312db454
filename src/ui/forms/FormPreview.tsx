import styled from '@emotion/styled'
import { createContext, type ReactNode, useContext, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { Heading } from '@/ui/primitives/text/Heading'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { borderLine, ownProps, radius, space, surfaceBackground } from '../theme/styles'

const FormPreviewContext = createContext(false)

/** Whether a form only shows how it will look, so that nothing may be sent. */
export const useIsFormPreview = (): boolean => useContext(FormPreviewContext)

interface FormPreviewProps {
  title?: string
  /** The least height of the previewed form, in pixels or as a CSS length. */
  height?: number | string
  collapsible?: boolean
  startCollapsed?: boolean
  children?: ReactNode
}

/** A frame in which forms are shown but not sent. Folded it draws none: a whole screen may be in it. */
export function FormPreview({
  title,
  height,
  collapsible,
  startCollapsed = false,
  children,
}: FormPreviewProps) {
  const { t } = useI18n('components.signup.flow.form.preview')
  const [isFolded, setIsFolded] = useState(startCollapsed)
  return (
    <FormPreviewContext value={true}>
      <Frame>
        <Heading
          element="h4"
          color="tertiary"
          icon="search"
          {...(collapsible && {
            onClick: () => setIsFolded(!isFolded),
            'aria-expanded': !isFolded,
            rightIcon: isFolded ? 'chevron-right' : 'chevron-down',
          })}
        >
          {title ? labelled(t('title'), title) : t('title')}
        </Heading>
        {!isFolded && (
          <Body height={height}>
            <BelowHeading>{children}</BelowHeading>
          </Body>
        )}
      </Frame>
    </FormPreviewContext>
  )
}

const Frame = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const Body = styled('div', ownProps('height'))<Pick<FormPreviewProps, 'height'>>`
  display: flex;
  flex-direction: column;
  min-height: ${({ height }) => (typeof height === 'number' ? `${height}px` : height)};
  border: ${borderLine};
  border-radius: ${radius()};
`
