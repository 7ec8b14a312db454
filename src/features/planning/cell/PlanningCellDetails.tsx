/*
 * Shows the times, break, rates and state badges of the cell that the user is at. The cell comes
 * from the resting cursor, so that a quick move over the board does not build all of this for each
 * cell passed. Worker and shift lead to the rates, whose state decides what stands beside the
 * times; the badges get the same cell and so speak of the same worker and shift.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { formatHours, formatShiftTimes } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel, useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { VatRate } from '@/domain/finance/enums'
import type { Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { fontSize, type SpaceProps, space, spaceProp, themeColor } from '@/ui/theme/styles'
import { usePlanningCellRate } from '../rates/usePlanningCellRate'
import { CellStateBadges } from './CellStateBadges'
import { usePlanningCell } from './usePlanningCursorCell'
import { useRestingCursor } from './useRestingCursor'

/** All that the board knows of the cell that the user is at. */
export function PlanningCellDetails(box: SpaceProps) {
  // Used only for an error that comes as a string, which is taken as a key in this bundle. Any
  // other error goes to ErrorMessage as it is.
  const t = useI18n('modules.bookings.create-bookings.error').t
  const { word } = useI18n()
  const cell = usePlanningCell(useRestingCursor())
  const { worker, shift } = cell
  // A hook has to run on every render, so this stands before the early return and gets undefined
  // when there is no worker or shift.
  const rates = usePlanningCellRate(worker && shift && { workerId: worker.id, shiftId: shift.id })
  if (!worker || !shift) return null
  // Times and break do not depend on the rates, so they stay in sight while those are calculated
  // or fail. The error comes below the list, which has room only for pairs of a term and a value.
  return (
    <Column {...box}>
      <Properties>
        <Property name="times" icon="clock">
          {formatShiftTimes(shift)}
          <OnCallTimes shift={shift} />
        </Property>
        <Property name="hours_breaktime" icon={modelIcons.breaktime.icon}>
          {formatHours(shift.hours_breaktime)}
        </Property>
        {rates.state === 'Calculating' && (
          <LoadingIndicator variant="muted" message={word('calculating-rates')} />
        )}
        {rates.state === 'Ready' && (
          <>
            <Property name="worker_rate" icon="coins">
              <Rate amount={rates.workerRate.baseRate} />
              <WorkerVat vatRate={rates.workerRate.vatRate} />
            </Property>
            <Property name="client_rate" icon="coins">
              <Rate amount={rates.clientRate.baseRate} />{' '}
              <SmallText muted>
                ({word(rates.clientRate.rateIncludesVat ? 'including-vat' : 'excluding-vat')})
              </SmallText>
            </Property>
          </>
        )}
      </Properties>
      {rates.state === 'Error' && (
        <ErrorMessage error={typeof rates.error === 'string' ? t(rates.error) : rates.error} />
      )}
      <CellStateBadges cell={cell} />
    </Column>
  )
}

/**
 * The name is a key that attr turns into the label. The div keeps each dt and its dd together as
 * one item of the grid.
 */
function Property({ name, icon, children }: { name: string; icon: IconName; children: ReactNode }) {
  const { attr } = useI18n()
  return (
    <div>
      <dt>
        <IconGlyph icon={icon} color="muted" /> {attr(name)}
      </dt>
      <dd>{children}</dd>
    </div>
  )
}

/**
 * An amount of exactly 0 shows as empty, not as a price of zero.
 */
const Rate = ({ amount }: { amount: Money }) => (amount === 0 ? <EmptyValue /> : formatCurrency(amount))

function WorkerVat({ vatRate }: { vatRate: VatRate }) {
  const { word } = useI18n()
  const enumTitle = useTranslateEnum()
  // For these two no VAT comes on top, so the brackets hold only the title of the rate. With
  // another rate the word for excluding goes before it.
  const isCharged = vatRate !== 'None' && vatRate !== 'Exempt'
  return (
    <SmallText muted>
      {' '}
      ({isCharged && `${word('excluding-short')} `}
      {enumTitle(VatRate, vatRate, undefined, 'short')})
    </SmallText>
  )
}

/** Only the times in which the worker is on call, when those are set. */
function OnCallTimes({ shift }: { shift: Shift }) {
  // Stands before the early return because hooks must run in the same order on every render.
  const typeTitle = useEnumLabel(OnCallShiftType)
  const type = shift.on_call_shift_type
  if (!type) return null
  // One of the two times is enough to show times; with neither, the title of the type takes their
  // place.
  const hasTimes = shift.on_call_starts_at || shift.on_call_ends_at
  return (
    <SmallText as="div" color={OnCallShiftType.enum[type].color}>
      <EnumValueIcon enumeration={OnCallShiftType} value={type} />{' '}
      {hasTimes ? formatShiftTimes(shift, true) : typeTitle(type)}
    </SmallText>
  )
}

const Column = styled.div<SpaceProps>`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
`

/**
 * The 40% keeps a third column out, as three of them need more than the full width. In a box of
 * 20rem the least width is 8rem, so two fit; in one of 12rem it is 6.5rem, and two would need
 * 13rem, so one column is left.
 */
const Properties = styled.dl`
  display: grid;
  /* two beside each other, or one where large letters need the width */
  grid-template-columns: repeat(auto-fit, minmax(min(100%, max(6.5rem, 40%)), 1fr));
  align-items: start;
  gap: ${space(2)};
  margin: 0;

  dt {
    font-size: ${fontSize(0)};
    color: ${themeColor('muted')};
  }

  dd {
    margin: 0;
    font-variant-numeric: tabular-nums;
  }
`
