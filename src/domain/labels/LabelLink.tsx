import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { keepFromRow } from '@/domain/display/values/keepFromRow'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { RouterLink } from '@/ui/primitives/RouterLink'

interface LabelLinkProps {
  /** Without it the label is no link. */
  to: string | undefined
  children: ReactNode
}

/** Makes a label a link; following it doesn't press the row or card that it stands in. */
export const LabelLink = ({ to, children }: LabelLinkProps) =>
  to ? (
    <Link to={to} onClick={keepFromRow}>
      {children}
    </Link>
  ) : (
    children
  )

const Link = styled(RouterLink)`
  min-width: 0;

  ${hoverMedia} {
    &:hover,
    &:hover .title {
      text-decoration: underline;
    }
  }
`
