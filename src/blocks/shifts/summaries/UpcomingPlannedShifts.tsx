/*
 * Shows on a dashboard tile when one worker works next, or a message if nothing is booked. The
 * booked shifts to come are narrowed to this worker here, and PlannedShiftsTable then orders and
 * cuts them. Staff also get a button to create and book shifts for the worker.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Worker } from '@/domain/records/people'
import { viewerRoles } from '@/domain/relationships/useRelationships'
import { useClientContactLocations } from '@/domain/shifts/permissions'
import { useUpcomingBookedShifts } from '@/domain/shifts/useShifts'
import { Button } from '@/ui/buttons/Button'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { PlannedShiftsTable } from './PlannedShiftsTable'

interface UpcomingPlannedShiftsProps {
  worker: Pick<Worker, 'id'>
  children?: ReactNode
}

/**
 * Applied by the table after sorting, so of eight booked shifts the five earliest are shown.
 */
const maxShifts = 5

/** When a worker works next. */
export function UpcomingPlannedShifts({ worker, children }: UpcomingPlannedShiftsProps) {
  const { t, word } = useI18n('worker.shifts.planned-shifts')
  const isStaff = isStaffUser(useAuthContext()?.user)
  // With at most one location the column would tell nothing new, so it is added only from two on.
  const hasSeveralLocations = useClientContactLocations(viewerRoles).length > 1
  const shifts = useUpcomingBookedShifts().filter(({ worker_id }) => worker_id === worker.id)
  return (
    <DashboardGridItem title={t('title')} icon="calendar-star">
      {shifts.length ? (
        <Scrolling>
          <PlannedShiftsTable
            shifts={shifts}
            limit={maxShifts}
            show={hasSeveralLocations ? ['location'] : []}
          />
        </Scrolling>
      ) : (
        <NoContent icon="calendar-alt" message={t('no-shifts')} />
      )}
      {children}
      {isStaff && (
        <Button
          plain
          label={word('create-and-book-shifts')}
          linkTo={staffRoutes.shifts.createAndBook({ kandidaat: worker.id })}
        />
      )}
    </DashboardGridItem>
  )
}

/**
 * Lets a wide table scroll within its own box instead of pushing the tile wider.
 */
const Scrolling = styled.div`
  overflow-x: auto;
`
