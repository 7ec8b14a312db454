import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { TextLink } from '@/ui/primitives/text/TextLink'
import { ownProps } from '@/ui/theme/styles'
import { keepFromRow } from './keepFromRow'

interface ContactLinkProps extends ComponentProps<'a'> {
  icon: IconName
  /** Keeps the link on one line and cuts what doesn't fit. */
  truncate?: boolean
}

/** A way to reach someone; following it doesn't press the row or card that it stands in. */
export const ContactLink = ({ icon, truncate, title, children, ...link }: ContactLinkProps) => (
  <Line {...link} onClick={keepFromRow}>
    <IconGlyph icon={icon} color="muted" />
    <Label truncate={truncate} title={title}>
      {children}
    </Label>
  </Line>
)

const Line = styled(TextLink)`
  display: inline-flex;
  align-items: baseline;
  gap: 0.4em;
  max-width: 100%;
  /* high enough to click, in a line that gets no higher */
  margin-block: -2px;
  padding-block: 2px;
  text-decoration: none;

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }
`

const Label = styled('span', ownProps())<{ truncate?: boolean }>`
  min-width: 0;
  font-variant-numeric: tabular-nums;
  ${({ truncate }) =>
    truncate ? 'overflow: hidden; text-overflow: ellipsis; white-space: nowrap;' : 'overflow-wrap: anywhere;'}
`
