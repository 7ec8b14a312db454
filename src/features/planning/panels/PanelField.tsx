/*
 * Stacks a muted label above the control it is given, with an optional margin around both. Nothing
 * here ties the two together for screen readers, so the control needs an aria-label of its own.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { Text } from '@/ui/primitives/text/Text'
import { ownProps, type SpaceProps, spaceProp } from '@/ui/theme/styles'

interface PanelFieldProps extends Pick<SpaceProps, 'margin'> {
  label?: ReactNode
  children?: ReactNode
}

/** A setting in a panel, under its name. */
export const PanelField = ({ label, margin, children }: PanelFieldProps) => (
  <Column margin={margin}>
    {label && (
      <Text muted fontSize={0}>
        {label}
      </Text>
    )}
    {children}
  </Column>
)

const Column = styled('div', ownProps())<Pick<SpaceProps, 'margin'>>`
  display: flex;
  flex-direction: column;
  gap: 4px;
  margin: ${spaceProp('margin')};
`
