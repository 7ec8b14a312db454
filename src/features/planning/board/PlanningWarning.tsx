/*
 * Shows a short notice beside an icon, a warning triangle unless the caller picks another.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { fontSize, space } from '@/ui/theme/styles'

interface PlanningWarningProps {
  icon?: IconName
  children: ReactNode
}

/**
 * The status role lets screen readers announce the text politely, without moving the focus.
 */
export const PlanningWarning = ({ icon = 'exclamation-triangle', children }: PlanningWarningProps) => (
  <Box role="status">
    <IconGlyph icon={icon} size="xl" color="attention" />
    <span>{children}</span>
  </Box>
)

const Box = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  max-width: 320px;
  padding: ${space(1, 2)};
  font-size: ${fontSize(1)};
`
