import styled from '@emotion/styled'
import { memo, type ReactNode, useId } from 'react'
import { formatShiftTimes } from '@/core/dates/format'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import { EnumIcon } from '@/domain/display/values/EnumIcon'
import { OnCallShiftType, ShiftStatus } from '@/domain/enums/shifts'
import { useJobDisplayTitle } from '@/domain/labels/jobTitle'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useRoleDisplayTitle } from '@/domain/labels/roleTitle'
import { ShiftCommentsBadge } from '@/domain/labels/ShiftCommentsBadge'
import { TermIcon } from '@/domain/labels/TermIcon'
import { VatNote } from '@/domain/labels/VatNote'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { formatCurrency } from '@/ui/money'
import {
  fontSize,
  fontWeight,
  longWordStyle,
  ownProps,
  radius,
  space,
  surfaceBackground,
  themeColor,
  visibleColor,
} from '@/ui/theme/styles'

/** What a shift's card tells beside the times. */
export interface ShiftCardOptions {
  showLocation?: boolean
  showRole?: boolean
  showWorker?: boolean
  showJob?: boolean
  showClientRate?: boolean
}

interface TimetableShiftCardProps {
  shift: Shift
  options: ShiftCardOptions
}

/** A shift on its day; a click shows all there is to know about it. When another one changes, it rests. */
export const TimetableShiftCard = memo(function TimetableShiftCard({
  shift,
  options,
}: TimetableShiftCardProps) {
  const inspector = useShiftInspectorDialog()
  // many shifts of a day have the same times
  const cardId = useId()
  const isOpen = isOpenShift(shift)
  const statusLabel = useEnumLabel(ShiftStatus)
  const missed = useNotWorkedLabel()
  const nameOfLocation = useNameOfLocation()
  return (
    <Card id={cardId} isOpen={isOpen}>
      {inspector && (
        <OpenButton
          type="button"
          aria-labelledby={cardId}
          onClick={() => void inspector.showInspector(shift.id)}
        />
      )}
      <Top>
        <Times>
          <EnumIcon enumeration={OnCallShiftType} value={shift.on_call_shift_type} />
          {formatShiftTimes(shift)}
        </Times>
        <End>
          {options.showClientRate && (
            <>
              {formatCurrency(shift.client_rate)} <VatNote isIncluded={shift.client_rate_includes_vat} />
            </>
          )}
          <ShiftCommentsBadge shift={shift} />
        </End>
      </Top>
      {isOpen && (
        <Fact icon={<IconGlyph icon="star" color="primary" />}>
          {statusLabel('Open')} {(shift.number_of_workers ?? 1) > 1 && `(${shift.number_of_workers})`}
        </Fact>
      )}
      {isDeclaredAsNotWorked(shift.declarations) && (
        <Fact icon={<IconGlyph {...ShiftStatus.enum.Cancelled} />}>{missed}</Fact>
      )}
      {options.showWorker && shift.worker && (
        <Name>
          <WorkerLabel worker={shift.worker} avatarSize="mini" />
        </Name>
      )}
      {options.showLocation && shift.location && (
        <Fact icon={<TermIcon term="location" />}>
          <Place>{nameOfLocation(shift.location)}</Place>
        </Fact>
      )}
      {options.showRole && shift.role && <RoleFact role={shift.role} />}
      {options.showJob && shift.job_id && <JobFact id={shift.job_id} />}
    </Card>
  )
})

const RoleFact = ({ role }: { role: NonNullable<Shift['role']> }) => (
  <Name>
    <Fact icon={<IconGlyph icon={toIconName(role.icon || 'tag')} />}>
      <Role>{useRoleDisplayTitle({ role_id: role.id })}</Role>
    </Fact>
  </Name>
)

function JobFact({ id }: { id: number }) {
  const title = useJobDisplayTitle({ job_id: id })
  return title && <Fact icon={<TermIcon term="job" />}>{title}</Fact>
}

const Fact = ({ icon, children }: { icon: ReactNode; children: ReactNode }) => (
  <FactLine>
    {icon}
    <FactText>{children}</FactText>
  </FactLine>
)

const Card = styled('div', ownProps())<{ isOpen: boolean }>`
  position: relative;
  display: flex;
  flex-direction: column;
  gap: ${space(0)};
  min-width: 0;
  padding: ${space(1, 2)};
  border-left: 2px solid ${({ isOpen, theme }) => themeColor(isOpen ? 'primary' : 'success')({ theme })};
  border-radius: ${radius('small')};
  background: ${surfaceBackground()};
  font-size: ${fontSize(1)};
  overflow: hidden;
  container-type: inline-size;

  &:has(> button) {
    cursor: pointer;
  }

  ${hoverMedia} {
    &:has(> button):hover {
      background: ${surfaceBackground('TabButton')};
    }
  }
`

/** Lies over the card; what explains itself on hover lies over it. */
const OpenButton = styled.button`
  position: absolute;
  inset: 0;
  border: none;
  background: none;
  cursor: pointer;

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }
`

const Top = styled.div`
  display: flex;
  flex-wrap: wrap;
  justify-content: space-between;
  gap: ${space(0, 1)};
`

const Times = styled.span`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(1)};
  font-weight: ${fontWeight('bold')};
  font-variant-numeric: tabular-nums;
  white-space: nowrap;
`

const End = styled.span`
  display: flex;
  gap: ${space(1)};

  > * {
    position: relative;
  }
`

/** On a narrow day the name takes the room of the photo or icon: it would be cut off beside it. */
const Name = styled.div`
  @container (max-width: 7rem) {
    > * > :first-child {
      display: none;
    }
  }
`

const FactLine = styled.span`
  display: flex;
  align-items: baseline;
  gap: ${space(1)};
  min-width: 0;
`

const FactText = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
`

/** Its last word counts too, as in "Verzorgende IG"; only a word that is longer than the card is cut off. */
const Role = styled.span`
  white-space: normal;
`

/** The client comes last, and tells locations of one name apart. */
const Place = styled.span`
  white-space: normal;
  ${longWordStyle}
  hyphenate-limit-chars: 8 4 4;
`
