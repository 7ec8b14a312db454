import { useSetAtom } from 'jotai'
import { useState } from 'react'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { MenuButton } from '../board/MenuButton'
import { type PlanningShift, usePlanning } from '../board/planningContext'
import { ShiftColumnMenu } from './ShiftColumnMenu'

/** Tells a shift from the others on the board. */
function useShiftName(shift: PlanningShift): string {
  const { showRolePerShift, showLocationPerShift } = usePlanning()
  const { formatDate } = useLocale()
  const titleOfRole = useTitleOfRole()
  const nameOfLocation = useNameOfLocation()
  return compact([
    `${formatDate(shift.date, 'cccc d MMMM')} ${formatShiftTimes(shift)}`,
    showRolePerShift && shift.role && titleOfRole(shift.role),
    showLocationPerShift && shift.location && nameOfLocation(shift.location),
  ]).join(', ')
}

interface ShiftColumnMenuButtonProps {
  shift: PlanningShift
  tabIndex: number
}

/** Opens the menu of a shift, and closes that of another. */
export function ShiftColumnMenuButton({ shift, tabIndex }: ShiftColumnMenuButtonProps) {
  const t = useBundleTranslator('modules.planning.shifts')
  const { showContextMenuForShiftAtom } = usePlanning().atoms
  const openShift = usePlainAtomValue(showContextMenuForShiftAtom)
  const setOpenShift = useSetAtom(showContextMenuForShiftAtom)
  const [button, setButton] = useState<HTMLElement | null>(null)
  const isOpen = openShift?.id === shift.id
  return (
    <>
      <MenuButton
        ref={setButton}
        icon="ellipsis-h"
        title={labelled(t('open-menu'), useShiftName(shift))}
        tabIndex={tabIndex}
        isOpen={isOpen}
        onClick={() => setOpenShift(isOpen ? null : shift)}
      />
      {isOpen && <ShiftColumnMenu shift={shift} button={button} onClose={() => setOpenShift(null)} />}
    </>
  )
}
