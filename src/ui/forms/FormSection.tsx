import styled from '@emotion/styled'
import { type ReactNode, useCallback, useId, useState } from 'react'
import { Heading, type HeadingProps } from '@/ui/primitives/text/Heading'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import type { Action } from '../actions/action'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import {
  fontSize,
  ownProps,
  radius,
  type SpaceProps,
  space,
  spaceProp,
  surfaceBackground,
} from '../theme/styles'
import { FieldNameScope } from './engine/fieldName'
import { FoldingBody } from './FoldingBody'

interface SectionLook extends Pick<SpaceProps, 'margin' | 'padding'> {
  /** A part of another section. */
  sub?: boolean
  transparent?: boolean
  className?: string
}

export interface FormSectionProps extends SectionLook {
  title?: ReactNode
  icon?: IconName
  /** Put before the names of the fields in the section. */
  name?: string
  /** Put after them: ".nl" where a section holds the texts of one language. */
  nameSuffix?: string
  hasError?: boolean
  info?: HeadingProps['info']
  collapsible?: boolean
  startCollapsed?: boolean
  actions?: readonly Action[]
  children?: ReactNode
}

/** A group of fields under a heading. */
export function FormSection({
  title,
  icon,
  name,
  nameSuffix,
  hasError,
  info,
  collapsible = false,
  startCollapsed = false,
  actions,
  children,
  ...look
}: FormSectionProps) {
  const [isFolded, setIsFolded] = useState(collapsible && startCollapsed)
  const unfold = useCallback(() => setIsFolded(false), [])
  const titleId = useId()
  const hasHeading = Boolean(title || collapsible || info)
  const fields = (
    <Fields hasTitle={Boolean(title)}>
      <BelowHeading hasHeading={hasHeading}>{children}</BelowHeading>
    </Fields>
  )
  const section = (
    <FormSectionBox {...look} role="group" aria-labelledby={hasHeading ? titleId : undefined}>
      {hasHeading && (
        <Heading
          id={titleId}
          element={look.sub ? 'h4' : 'h3'}
          color="secondary"
          icon={icon}
          info={info}
          actions={actions}
          margin={[0, 0, 1]}
          {...(collapsible && {
            onClick: () => setIsFolded(!isFolded),
            'aria-expanded': !isFolded,
            rightIcon: isFolded ? 'chevron-right' : 'chevron-down',
          })}
        >
          {title || '---'}
          {hasError && <IconGlyph icon="exclamation-triangle" color="danger" inline />}
        </Heading>
      )}
      {collapsible ? (
        <FoldingBody isFolded={isFolded} onReveal={unfold}>
          {fields}
        </FoldingBody>
      ) : (
        fields
      )}
    </FormSectionBox>
  )
  if (!name && !nameSuffix) return section
  return (
    <FieldNameScope name={name} nameSuffix={nameSuffix}>
      {section}
    </FieldNameScope>
  )
}

/** In line with the section around it, and with room for the edge of a field and the ring of what has the focus. */
const subStyle = `
  max-width: calc(100% + 8px);
  margin-left: -4px;
  margin-right: -4px;
  padding-left: 4px;
  padding-right: 4px;
`

const FormSectionBox = styled('div', ownProps())<SectionLook>`
  flex: none;
  max-width: 100%;
  overflow-x: auto;
  /* a key press then redraws this section, not every field of the page */
  isolation: isolate;
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding', 3)};
  ${({ sub }) => sub && subStyle}
  border-radius: ${radius()};
  font-size: ${fontSize(2)};
  ${({ sub, transparent, theme }) => !sub && !transparent && `background: ${surfaceBackground()({ theme })};`}
`

const Fields = styled('div', ownProps())<{ hasTitle: boolean }>`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  padding-top: ${({ hasTitle, theme }) => (hasTitle ? space(2)({ theme }) : 0)};
`
