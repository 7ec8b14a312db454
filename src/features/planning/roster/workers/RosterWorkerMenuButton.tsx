import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { MenuButton } from '../../board/MenuButton'
import type { RosterRow } from '../rows/rosterRow'
import { RosterWorkerMenu } from './RosterWorkerMenu'
import { useRosterMenuState } from './useRosterMenuState'

export function RosterWorkerMenuButton({ row }: { row: RosterRow }) {
  const t = useBundleTranslator('modules.planning.workers')
  const { isOpen, toggle, close } = useRosterMenuState(row)
  const [button, setButton] = useState<HTMLElement | null>(null)
  return (
    <>
      <MenuButton ref={setButton} icon="ellipsis-v" title={t('open-menu')} isOpen={isOpen} onClick={toggle} />
      {isOpen && <RosterWorkerMenu row={row} button={button} onClose={close} />}
    </>
  )
}
