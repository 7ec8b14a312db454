import { QueryClientContext } from '@tanstack/react-query'
import { useContext, useRef } from 'react'
import { refreshReads } from '@/core/actions/refreshReads'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { apiGetInParts } from '@/core/api/idParts'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { describeDeclaredRead } from './declaredShiftsRead'

type Versioned = Pick<Shift, 'id' | 'updated_at' | 'declarations'>

/** Says when a shift, or what was declared for it, was last saved. */
const describeVersion = ({ id, updated_at, declarations = [] }: Versioned) =>
  [id, updated_at, ...declarations.map((declared) => `${declared.id} ${declared.updated_at}`).sort()].join()

/**
 * Nobody tells of changes to shifts that the store doesn't hold: gives a look at them right before a form writes them,
 * which throws when somebody else was first. The form then has their changes, and can be sent again; one whose read
 * isn't refreshed with the others names its own.
 */
export function useOlderShiftsCheck(
  shifts: readonly Shift[],
  readAgain?: () => unknown,
): () => Promise<void> {
  const { t } = useI18n('components.shifts')
  const cache = useContext(QueryClientContext)
  const firstDate = toApiDate(useShiftSyncCutoffDate())
  const told = useRef<string>(undefined)
  return async () => {
    const older = shifts.filter(({ date }) => date < firstDate)
    if (!older.length) return
    const { records } = await apiGetInParts('/resources/shifts', describeDeclaredRead(older))
    const latest = older.map((shift) => {
      const found = records.find(({ id }) => id === shift.id)
      // a form may have been given the shift alone
      return found && describeVersion({ ...found, declarations: shift.declarations && found.declarations })
    })
    const version = latest.join(' ')
    // nobody is held up twice by the same change
    if (version === older.map((shift) => describeVersion(shift)).join(' ') || version === told.current) return
    told.current = version
    await (readAgain ? readAgain() : cache && refreshReads(cache))
    throw new UnsentWrite(t('changed-meanwhile'))
  }
}
