import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { formatShiftTimes, formatTime } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { getLocationTitle } from '@/core/titles/recordTitle'
import type { DayAvailability } from '@/domain/availability/calendar'
import { OptationCancelReason } from '@/domain/enums/people'
import { PlanningCellIsBlockedReason } from '@/domain/planning/planningWorker'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { colorAlpha, ownProps, radius, readableColor, space } from '@/ui/theme/styles'
import { getCellInfo, type PlanningCellInfo } from './cellInfo'
import type { usePlanningCell } from './usePlanningCursorCell'

/** What speaks for and against the worker on the shift that the user is at. */
export function CellStateBadges({ cell }: { cell: ReturnType<typeof usePlanningCell> }) {
  const t = useBundleTranslator('modules.planning.cell-details')
  const cancelReason = useEnumLabel(OptationCancelReason)
  const { formatDateTime } = useLocale()
  const { worker, shift, blockedInfo, blockedByShift } = cell
  if (!worker || !shift) return null
  const info = getCellInfo(worker, shift)
  const { optation, cancelledOptation } = info
  const availability = worker.availability[shift.date]
  if (!blockedInfo && !availability && !optation && !cancelledOptation) return null
  const { icon } = modelIcons.optation
  return (
    <Badges>
      {blockedInfo && (
        <BlockBadge reason={blockedInfo.reason} shift={shift} blockedByShift={blockedByShift} />
      )}
      {optation && (
        <CellStateBadge color="secondary" icon={icon}>
          {t('optated', { at: formatDateTime(optation.created_at) })}
        </CellStateBadge>
      )}
      {optation?.shift_changed_after_optation && (
        <CellStateBadge color="attention" icon="message-exclamation">
          {t('shift-changed-after-optation')}
        </CellStateBadge>
      )}
      {cancelledOptation && (
        <CellStateBadge color="muted" icon={icon}>
          {t('cancelled-optation', {
            reason: cancelReason(cancelledOptation.cancel_reason ?? 'CancelledByPlanner'),
          })}
        </CellStateBadge>
      )}
      {availability && <AvailabilityBadge date={shift.date} availability={availability} info={info} />}
    </Badges>
  )
}

interface BlockBadgeProps {
  reason: PlanningCellIsBlockedReason
  shift: Shift
  blockedByShift: Shift | null
}

function BlockBadge({ reason, shift, blockedByShift }: BlockBadgeProps) {
  const reasonTitle = useEnumLabel(PlanningCellIsBlockedReason)
  const { formatDate } = useLocale()
  return (
    <CellStateBadge color="warning" icon={blockedByShift ? 'lock' : 'exclamation-triangle'}>
      {reasonTitle(reason)}
      {blockedByShift && (
        <>
          <Fact>
            <IconGlyph icon="clock" /> {formatShiftTimes(blockedByShift)}
            {blockedByShift.date !== shift.date && ` (${formatDate(blockedByShift.date, { short: true })})`}
          </Fact>
          <Fact>
            <IconGlyph icon={modelIcons.location.icon} /> {getLocationTitle(blockedByShift.location)}
          </Fact>
        </>
      )}
    </CellStateBadge>
  )
}

interface AvailabilityBadgeProps {
  date: ApiDate
  availability: DayAvailability
  info: PlanningCellInfo
}

function AvailabilityBadge({ date, availability, info }: AvailabilityBadgeProps) {
  const t = useBundleTranslator('modules.planning.cell-details')
  const { formatDate } = useLocale()
  const isAvailable = availability.type === 'Available'
  const explanation = t('availability-does-not-match-shift')
  return (
    <CellStateBadge
      color={isAvailable ? 'success' : 'danger'}
      icon={isAvailable ? 'thumbs-up' : 'thumbs-down'}
    >
      {formatDate(date, 'd MMM')}
      {isAvailable && ` ${formatTime(availability.start)} - ${formatTime(availability.end)}`}
      {isAvailable && availability.endIsNextDay && ' (+1d)'}
      {(info.isUnavailable || info.isPartlyAvailable) && (
        <IconWithTooltip
          icon="triangle-exclamation"
          color={info.isUnavailable ? 'danger' : 'warning'}
          name={explanation}
          tooltip={{ label: explanation }}
        />
      )}
    </CellStateBadge>
  )
}

interface CellStateBadgeProps {
  color: ThemeColorName
  icon: IconName
  children: ReactNode
}

const CellStateBadge = ({ color, icon, children }: CellStateBadgeProps) => (
  <Badge color={color}>
    <IconGlyph icon={icon} />
    <span>{children}</span>
  </Badge>
)

const Badges = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(1)};
`

const Badge = styled('div', ownProps('color'))<{ color: ThemeColorName }>`
  display: flex;
  align-items: baseline;
  gap: ${space(1)};
  padding: ${space(1, 2)};
  border-radius: ${radius()};
  background: ${({ color, theme }) => colorAlpha(color, 0.2)({ theme })};
  color: ${({ color, theme }) => readableColor(color, 0.2)({ theme })};
`

const Fact = styled.span`
  display: block;
`
