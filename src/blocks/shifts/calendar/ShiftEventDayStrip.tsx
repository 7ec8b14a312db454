import styled from '@emotion/styled'
import { sumBy } from 'es-toolkit'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { EnumIcon } from '@/domain/display/values/EnumIcon'
import { OnCallShiftType, ShiftFlowPreset } from '@/domain/enums/shifts'
import { TermIcon } from '@/domain/labels/TermIcon'
import type { Shift } from '@/domain/records/shifts'
import type { CellSize } from '@/ui/calendar/context'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { HiddenText } from '@/ui/primitives/text/HiddenText'
import { ownProps, readableColor, space, type Themed } from '@/ui/theme/styles'
import type { CalendarOptation } from './eventData'
import { formatTimesOfDay } from './shiftEvents'

interface ShiftEventDayStripProps {
  shifts: readonly Shift[]
  /** Of these shifts. */
  optations: readonly CalendarOptation[]
  showFlowPresets: boolean
  cellSize: CellSize
  column: number
  isHovering: boolean
  isSelected: boolean
}

/** One day at the foot of a card: who responded, how many workers are asked, and when. */
export function ShiftEventDayStrip({
  shifts,
  optations,
  showFlowPresets,
  cellSize,
  column,
  ...state
}: ShiftEventDayStripProps) {
  const word = useBundleTranslator('words')
  const { formatDate } = useLocale()
  const flowPresets = showFlowPresets ? [...new Set(shifts.map(({ flow_preset }) => flow_preset))] : []
  const onCallType = shifts.find(({ on_call_shift_type }) => on_call_shift_type)?.on_call_shift_type
  const numberOfWorkers = sumBy(shifts, ({ number_of_workers }) => number_of_workers ?? 1)
  const times = formatTimesOfDay(shifts)

  return (
    <Strip {...state} style={{ left: cellSize.width * column, width: cellSize.width }}>
      {/* which day it is, only the card's place shows */}
      <HiddenText>{formatDate(shifts[0]?.date, dateFormats.friendlyWithShortWeekDay)} </HiddenText>
      {optations.length > 0 && (
        <OptationLine>
          <IconGlyph icon={modelIcons.optation.icon} />
          {word('x-optations', { count: optations.length })}
        </OptationLine>
      )}
      <Line>
        {flowPresets.map((preset) => (
          <EnumIcon key={preset} enumeration={ShiftFlowPreset} value={preset} />
        ))}
        <EnumIcon enumeration={OnCallShiftType} value={onCallType} />
        <span>
          <TermIcon term="numberOfWorkers" /> {numberOfWorkers}
        </span>
        <Times title={times}>
          <IconGlyph icon="clock" /> {times}
        </Times>
      </Line>
    </Strip>
  )
}

const quietLook = ({ theme }: Themed) => `
  color: ${readableColor('muted')({ theme })};

  .icon {
    fill-opacity: 0.6;
  }
`

const Strip = styled('span', ownProps())<{ isHovering: boolean; isSelected: boolean }>`
  position: absolute;
  bottom: 0;
  display: flex;
  flex-direction: column;
  padding: 0 ${space(1)} 3px;
  line-height: 1.2;
  ${({ isHovering, isSelected, theme }) => !isHovering && !isSelected && quietLook({ theme })}
  ${({ isSelected }) => isSelected && '&& * { color: inherit; }'}
`

const Line = styled.span`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  min-width: 0;
`

const OptationLine = styled(Line)`
  color: ${readableColor(modelIcons.optation.color ?? 'secondary')};
`

const Times = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
`
