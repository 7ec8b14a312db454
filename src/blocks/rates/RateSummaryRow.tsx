/*
 * Lays out rates as columns that wrap, each with a small muted label above its value; without a
 * label just the value is shown.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { fontSize, headingFontStyle, readableColor, space } from '@/ui/theme/styles'

/** Rates side by side, each a `RateSummaryColumn`. */
export const RateSummaryRow = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2, 5)};
  font-size: ${fontSize(2)};
  ${headingFontStyle}
`

export const RateSummaryColumn = ({ label, children }: { label?: ReactNode; children?: ReactNode }) => (
  <Column>
    {label && <Label>{label}</Label>}
    <Value>{children}</Value>
  </Column>
)

const Column = styled.div`
  display: flex;
  flex-direction: column;
  align-items: flex-start;
`

const Label = styled.span`
  color: ${readableColor('muted')};
  font-size: ${fontSize(0)};
`

/**
 * An amount must not break in the middle; the row moves whole columns to the next line instead.
 */
const Value = styled.span`
  white-space: nowrap;
`
