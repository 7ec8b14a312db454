import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { MenuButton } from '../../board/MenuButton'
import type { RosterRow } from '../rows/rosterRow'
import { RosterWorkerMenu } from './RosterWorkerMenu'
import { useRosterMenuState } from './useRosterMenuState'

interface RosterWorkerMenuButtonProps {
  row: RosterRow
  tabIndex: number
}

export function RosterWorkerMenuButton({ row, tabIndex }: RosterWorkerMenuButtonProps) {
  const t = useBundleTranslator('modules.planning.workers')
  const { isOpen, toggle, close } = useRosterMenuState(row)
  const [button, setButton] = useState<HTMLElement | null>(null)
  return (
    <>
      <MenuButton
        ref={setButton}
        icon="ellipsis-v"
        title={labelled(t('open-menu'), useNameOfWorker()(row))}
        tabIndex={tabIndex}
        isOpen={isOpen}
        onClick={toggle}
      />
      {isOpen && <RosterWorkerMenu row={row} button={button} onClose={close} />}
    </>
  )
}
