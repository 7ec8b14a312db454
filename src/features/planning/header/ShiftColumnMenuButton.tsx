import { useAtom } from 'jotai'
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { MenuButton } from '../board/MenuButton'
import { type PlanningShift, usePlanning } from '../board/planningContext'
import { ShiftColumnMenu } from './ShiftColumnMenu'

/** Opens the menu of a shift, and closes that of another. */
export function ShiftColumnMenuButton({ shift }: { shift: PlanningShift }) {
  const t = useBundleTranslator('modules.planning.shifts')
  const [openShift, setOpenShift] = useAtom(usePlanning().atoms.showContextMenuForShiftAtom)
  const [button, setButton] = useState<HTMLElement | null>(null)
  const isOpen = openShift?.id === shift.id
  return (
    <>
      <MenuButton
        ref={setButton}
        icon="ellipsis-h"
        title={t('open-menu')}
        isOpen={isOpen}
        onClick={() => setOpenShift(isOpen ? null : shift)}
      />
      {isOpen && <ShiftColumnMenu shift={shift} button={button} onClose={() => setOpenShift(null)} />}
    </>
  )
}
