import { formatShiftTimes, formatTime } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { shiftMatchesPool } from '@/domain/pools/poolShifts'
import { countPositions } from '@/domain/pools/positions'
import type { Shift } from '@/domain/records/shifts'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useRoster } from '../rosterContext'

interface RosterShiftChipProps {
  shift: Shift
  /** Planners have the worker in mind for it. */
  isConcept?: boolean
  isOpen?: boolean
}

/** A shift, which opens in the inspector. */
export function RosterShiftChip({ shift, isConcept = false, isOpen = false }: RosterShiftChipProps) {
  const t = useBundleTranslator('modules.roster')
  const inspector = useShiftInspectorDialog()
  const { planningPool, sections, viewIsCompact, showConceptBookings } = useRoster()
  const isOutsidePool = planningPool && !shiftMatchesPool({ shift, pool: planningPool })
  const kind = isOpen ? 'open' : isConcept ? 'concept' : 'booked'
  const openPositions = isOpen ? countPositions([shift], showConceptBookings) : 0
  const place = getLocationTitle(shift.location)
  const times = formatShiftTimes(shift)
  return (
    <button
      type="button"
      tabIndex={-1}
      className={`shift ${isOutsidePool ? 'outside' : kind}`}
      title={`${times}, ${place}`}
      onClick={() => inspector?.showInspector(shift.id)}
    >
      {openPositions > 1 && (
        <>
          <IconGlyph icon="user-group" /> {openPositions}{' '}
        </>
      )}
      {sections.dates.columnWidth > 50 && (
        <IconGlyph icon={icons[kind]} title={isConcept ? t('concept') : undefined} />
      )}{' '}
      {shift.shift_type?.code ?? (viewIsCompact ? formatTime(shift.starts_at) : times)}
      <br />
      {place}
    </button>
  )
}

const icons = {
  open: 'calendar',
  concept: modelIcons.conceptBooking.icon,
  booked: modelIcons.booking.icon,
} as const
