/*
 * Puts a menu button in a shift column and renders the menu while it is open. Which menu is open
 * is kept in one atom of the board, shared by the columns, so setting another shift there closes
 * the previous menu.
 */
import { useSetAtom } from 'jotai'
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import { MenuButton } from '../board/MenuButton'
import { type PlanningShift, usePlanning } from '../board/planningContext'
import { useNameOfShift } from '../board/useNameOfShift'
import { ShiftColumnMenu } from './ShiftColumnMenu'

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
  // State and not a ref, so that the menu renders again once the element is known.
  const [button, setButton] = useState<HTMLElement | null>(null)
  // Compared by id, so the menu stays open when the shift is replaced by a newer object.
  const isOpen = openShift?.id === shift.id
  return (
    <>
      <MenuButton
        ref={setButton}
        icon="ellipsis-h"
        title={labelled(t('open-menu'), useNameOfShift()(shift))}
        tabIndex={tabIndex}
        isOpen={isOpen}
        onClick={() => setOpenShift(isOpen ? null : shift)}
      />
      {isOpen && <ShiftColumnMenu shift={shift} button={button} onClose={() => setOpenShift(null)} />}
    </>
  )
}
