/*
 * Puts a button on a worker's row and, while that worker's menu is open, the menu anchored to it.
 * Whether it is open comes from a hook that the row calls for the same worker too.
 */
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { MenuButton } from '../board/MenuButton'
import { PlanningWorkerMenu } from './PlanningWorkerMenu'
import { useWorkerMenuState } from './useWorkerMenuState'

interface PlanningWorkerMenuButtonProps {
  worker: PlanningWorker
  tabIndex: number
}

export function PlanningWorkerMenuButton({ worker, tabIndex }: PlanningWorkerMenuButtonProps) {
  const t = useBundleTranslator('modules.planning.workers')
  const { isOpen, toggle, close } = useWorkerMenuState(worker)
  // State and not a ref: setting the element draws anew, so a menu that is open from the first
  // draw gets its anchor.
  const [button, setButton] = useState<HTMLElement | null>(null)
  return (
    <>
      <MenuButton
        ref={setButton}
        icon="ellipsis-v"
        title={labelled(t('open-menu'), useNameOfWorker()(worker))}
        tabIndex={tabIndex}
        isOpen={isOpen}
        onClick={toggle}
      />
      {isOpen && <PlanningWorkerMenu worker={worker} button={button} onClose={close} />}
    </>
  )
}
