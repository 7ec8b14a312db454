import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { toApiDateTime } from '@/core/dates/parse'
import { usePageRoute } from '@/core/routes/pageRoute'
import { parseIdList } from '@/core/routes/paths'
import { useSyncResource } from '@/core/store/readers'
import { needsWorkers } from '@/domain/shifts/alertableShifts'
import { Page } from '@/shell/page/Page'
import { CreateShiftAlertProvider } from './CreateShiftAlertProvider'
import { ShiftAlertMessageProvider } from './ShiftAlertMessageProvider'
import { ShiftAlertSteps } from './ShiftAlertSteps'

/** Calls workers for the shifts in the address. */
export function CreateShiftAlertPage() {
  const ids = usePageRoute()?.match.params.ids ?? ''
  const stored = useSyncResource('shifts')
  const shifts = useMemo(() => {
    const wanted = new Set(parseIdList(ids))
    const current = toApiDateTime(new Date())
    return sortBy(
      stored.filter((shift) => wanted.has(shift.id) && needsWorkers(shift, current)),
      [({ starts_at, ends_at }) => `${starts_at}-${ends_at}`],
    )
  }, [stored, ids])
  return (
    <Page type="Form" scroll={false}>
      <CreateShiftAlertProvider shifts={shifts}>
        <ShiftAlertMessageProvider>
          <ShiftAlertSteps />
        </ShiftAlertMessageProvider>
      </CreateShiftAlertProvider>
    </Page>
  )
}
