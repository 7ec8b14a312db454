/*
 * Matches the shift ids of an alert with the work on offer and shows the details of what is still
 * open. When none is, a worker who already has one of the shifts goes to that booking, and others
 * get a notice with a button to the list of work. The alert itself goes along to the details.
 */
import { useMemo } from 'react'
import { FindWorkDetails } from '@/blocks/find-work/details/FindWorkDetails'
import { useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useFindWork } from '@/domain/find-work/context'
import type { ShiftAlert } from '@/domain/records/shifts'
import { Page } from '@/shell/page/Page'
import { BreadcrumbProvider } from '@/shell/routes/BreadcrumbProvider'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Redirect } from '../../Redirect'
import { useOwnShiftAmong } from './useOwnShiftAmong'

const { findWork, calendar } = workerAppRoutes

/**
 * Constant, so the breadcrumb provider gets the same list on every render.
 */
const toFindWork = [{ routeKey: 'find-work', uri: findWork.index }]

/** The shifts that a worker was called up for, as far as they are open. */
export function ShiftAlertPage({ shiftAlert }: { shiftAlert: ShiftAlert }) {
  const allShifts = useFindWork().shifts
  const { shift_ids } = shiftAlert
  const shifts = useMemo(() => allShifts.filter(({ id }) => shift_ids.includes(id)), [allShifts, shift_ids])
  const ownShift = useOwnShiftAmong(shift_ids)
  // An open shift takes precedence: the redirect happens only when none is left.
  if (!shifts.length && ownShift) return <Redirect to={calendar.shift(ownShift.id)} />
  // The page scrolls only around the notice, not around the details.
  return (
    <BreadcrumbProvider append={toFindWork}>
      <Page scroll={!shifts.length}>
        {shifts.length ? (
          <FindWorkDetails shifts={shifts} shiftAlert={shiftAlert} />
        ) : (
          <NothingOpen count={shift_ids.length} />
        )}
      </Page>
    </BreadcrumbProvider>
  )
}

/**
 * The count is that of all shifts in the alert, so the message can speak of one or several.
 */
function NothingOpen({ count }: { count: number }) {
  const { t, word } = useI18n('modules.shift-alerts.worker')
  return (
    <Flex vertical gap={3} padding={3} alignItems="flex-start">
      <Callout error message={t('no-longer-available', { count })} />
      <Button outline icon="arrow-left" label={word('go-back')} linkTo={findWork.index} />
    </Flex>
  )
}
