import type { ReactNode } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'
import type { RosterRow } from './rosterRow'
import type { RosterSortWorkersBy } from './sortWorkersBy'

const displays: Partial<Record<RosterSortWorkersBy, (row: RosterRow) => ReactNode>> = {
  Availability: ({ availability_score: score }) =>
    score !== 0 && (
      <IconLabel
        icon={score > 0 ? 'thumbs-up' : 'thumbs-down'}
        color={score > 0 ? 'success' : 'danger'}
        label={Math.abs(score)}
      />
    ),
  AvailableHours: ({ available_hours: hours }) => hours > 0 && <FreeHours hours={hours} />,
  NumberOfShifts: ({ shifts: { booked, concept } }) => (
    <>
      {booked.length > 0 && <IconLabel {...modelIcons.booking} label={booked.length} />}
      {concept.length > 0 && <IconLabel {...modelIcons.conceptBooking} label={concept.length} />}
    </>
  ),
  Distance: ({ distance_to_location: distance }) =>
    distance !== undefined && `${Math.round(distance)}\u00a0km`,
}

function FreeHours({ hours }: { hours: number }) {
  const t = useBundleTranslator('modules.roster.workers')
  return <IconLabel icon="clock" color="success" label={t('free-hours', { hours: Math.round(hours) })} />
}

interface RosterSortValueProps {
  sortKey: RosterSortWorkersBy
  row: RosterRow
}

/** What a worker's row shows of the order that the workers are in. */
export const RosterSortValue = ({ sortKey, row }: RosterSortValueProps) => displays[sortKey]?.(row) ?? null
