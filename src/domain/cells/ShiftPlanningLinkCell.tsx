/*
 * Shows a button to the planning of a shift as long as the shift is open, and nothing otherwise.
 * The address comes from getShiftPlanningUri, called without a user type.
 */
import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { getShiftPlanningUri } from './shiftPlanningUri'

/** Leads from an open shift to its planning. */
export function ShiftPlanningLinkCell({ row: shift }: { row: Shift }) {
  // Stays above the early return, since hooks must run in the same order on each render.
  const word = useBundleTranslator('words')
  if (!isOpenShift(shift)) return null
  return (
    <WideButton
      size="small"
      plain
      textAlign="right"
      icon={modelIcons.planning.icon}
      label={word('planning')}
      linkTo={getShiftPlanningUri(shift)}
    />
  )
}

/**
 * Fills the cell, so that a click beside the text follows the link too.
 */
const WideButton = styled(Button)`
  justify-content: flex-end;
  width: 100%;
  height: 100%;
`
