/*
 * Turns a cell into a sentence part: the worker, the shift and, if there is one, the state of the
 * cell. The hook gathers the translators and naming functions once and returns a plain function,
 * which can then be called for many cells without further hooks.
 */
import { memoize } from 'es-toolkit'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { labelled } from '@/core/text/labelled'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { PlanningCellIsBlockedReason, type PlanningWorker } from '@/domain/planning/planningWorker'
import type { PlanningShift } from '../board/planningContext'
import { useNameOfShift } from '../board/useNameOfShift'
import type { PlanningCellInfo } from '../cell/cellInfo'

export type DescribeCell = (worker: PlanningWorker, shift: PlanningShift, info: PlanningCellInfo) => string

/**
 * The first flag that is set wins, so a cell that is both optated and available is called optated.
 * Without a flag there is no key.
 */
function getStateKey(info: PlanningCellInfo): string | undefined {
  if (info.optation) return 'optated'
  if (info.isAvailable) return 'available'
  if (info.isUnavailable) return 'unavailable'
  if (info.isPartlyAvailable) return 'partly-available'
}

/** Says a cell in words, for those who can't see its colours. */
export function useDescribeCell(): DescribeCell {
  const t = useBundleTranslator('modules.planning.grid')
  const reasonTitle = useEnumLabel(PlanningCellIsBlockedReason)
  const nameOfWorker = useNameOfWorker()
  const nameOfShift = useNameOfShift()
  return useMemo(() => {
    // The cache is keyed by the shift object, so 50 workers on 20 shifts need 20 shift names, not
    // 1000. It is made anew when a dependency changes, which keeps old wording out.
    const describeShift = memoize(nameOfShift)
    return (worker, shift, info) => {
      const stateKey = getStateKey(info)
      // A reason for blocking goes before availability.
      const state = info.isBlocked ? reasonTitle(info.isBlocked) : stateKey && t(stateKey)
      const cell = `${nameOfWorker(worker)}, ${describeShift(shift)}`
      return state ? labelled(cell, state) : cell
    }
  }, [t, reasonTitle, nameOfWorker, nameOfShift])
}
