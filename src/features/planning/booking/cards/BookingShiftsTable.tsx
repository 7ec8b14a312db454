/*
 * Lists the shifts of all booking cards in one table, ordered by start, and lets their rates be
 * edited in place. The columns come from useShiftLineColumns, with one added here that opens a
 * window on how a line's rates came about. It has to stand inside a form, whose count of refusals
 * makes the table focus its first invalid input. Rows begin as an empty cell and get their inputs
 * once they have come near. In a narrow container the same markup is laid out as cards, by styles
 * alone.
 */
import styled from '@emotion/styled'
import { sortBy } from 'es-toolkit'
import { useAtomValue } from 'jotai'
import { type RefObject, useEffect, useRef, useState } from 'react'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FormSection } from '@/ui/forms/FormSection'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { useWasSeen } from '@/ui/layout/useWasSeen'
import { focusInSight } from '@/ui/overlays/focusable'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { SmallSelectsProvider } from '@/ui/select/SmallSelects'
import { StyledTable } from '@/ui/table/StyledTable'
import { fontSize, fontWeight, readableColor, space, themeColor } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { type PreparedShiftLine, useBookingCards } from '../createBookings'
import { EffectiveRatesWindow } from './EffectiveRatesWindow'
import { type ShiftLineColumn, useShiftLineColumns } from './useShiftLineColumns'

interface BookingShiftsTableProps {
  /** Those that can't be booked any more. */
  lostLines?: readonly PreparedShiftLine[]
}

/** Takes the planner to the first amount that isn't right, when it keeps the booking from being made. */
function useFirstMistake(frame: RefObject<HTMLElement | null>) {
  const { atoms } = useEnclosingForm('BookingShiftsTable')
  // A count rather than a flag: a second refusal with the same mistake still changes it, so the
  // effect runs again. At zero nothing has been refused and the focus stays where it is.
  const refusalCount = useAtomValue(atoms.refusalCountAtom)
  useEffect(() => {
    // The query goes by document order, so it gives the topmost row's leftmost refused input,
    // which is the earliest shift's among those that are drawn.
    if (refusalCount) focusInSight(frame.current?.querySelector<HTMLElement>('input[aria-invalid]'))
  }, [refusalCount, frame])
}

/** Every shift that is going to be booked, with rates that can be changed. */
export function BookingShiftsTable({ lostLines = [] }: BookingShiftsTableProps) {
  const { t, word } = useI18n('modules.bookings.create-bookings')
  const tellLink = useBundleTranslator('components.create-shifts.details.rates')
  // Shifts of different cards are mixed here. Those that start at the same moment keep the order
  // of their cards, as the sort is stable. One shift can occur for several workers, which is why
  // the row key below joins the ids of shift and worker.
  const lines = sortBy(
    useBookingCards().flatMap(({ shifts }) => shifts),
    [({ shift }) => shift.starts_at],
  )
  const frame = useRef<HTMLDivElement>(null)
  useFirstMistake(frame)
  // The line whose rates are shown in the window; undefined means that the window is closed.
  const [inspected, setInspected] = useState<PreparedShiftLine>()
  // A column without a title gets a line break in the header, so that its note stays level with
  // the notes of its neighbours. Just the columns that set a width also get a minimum width.
  const columns: ShiftLineColumn[] = [
    ...useShiftLineColumns(lines),
    {
      key: 'effective-rates',
      // The link icon tells that the margin formula starts from the worker's rate, so it depends
      // on the line and not on the column.
      render: (line) => (
        <Flex gap={1} alignItems="center">
          <IconButton
            icon="coins"
            muted
            title={t('view-effective-rates')}
            onClick={() => setInspected(line)}
          />
          {line.calculated_client_rate.marginFormula.source_rate === 'WorkerRate' && (
            <IconWithTooltip icon="link" color="muted" tooltip={{ label: tellLink('rates-are-linked') }} />
          )}
        </Flex>
      ),
    },
  ]
  return (
    <FormSection title={word('shifts')} icon="calendar">
      <Frame ref={frame}>
        <SmallSelectsProvider>
          <Table transparent compact fluid>
            <thead>
              <tr>
                {columns.map(({ key, title, note, width }) => (
                  <th key={key} style={{ width, minWidth: width && '7.5rem' }}>
                    {title || <br />}
                    {note && <SmallText muted>{note}</SmallText>}
                  </th>
                ))}
              </tr>
            </thead>
            <tbody>
              {lines.map((line) => (
                <ShiftLineRow
                  key={`${line.shift_id}-${line.worker.id}`}
                  line={line}
                  columns={columns}
                  isLost={lostLines.includes(line)}
                />
              ))}
            </tbody>
          </Table>
        </SmallSelectsProvider>
      </Frame>
      {inspected && (
        <Modal onClose={() => setInspected(undefined)}>
          <EffectiveRatesWindow info={inspected} />
        </Modal>
      )}
    </FormSection>
  )
}

interface ShiftLineRowProps {
  line: PreparedShiftLine
  columns: readonly ShiftLineColumn[]
  /**
   * Found by identity in lostLines, so that list has to hold the very objects that the cards hold;
   * a copy with the same ids wouldn't be marked.
   */
  isLost: boolean
}

/** Hundreds of rows of inputs would hold up the page: each is drawn when it comes near. */
function ShiftLineRow({ line, columns, isLost }: ShiftLineRowProps) {
  const row = useRef<HTMLTableRowElement>(null)
  // The row element with its ref is there before and after, so there is something to watch while
  // the inputs are still missing. The fixed heights in Table reserve room meanwhile: without them
  // the empty rows would collapse and far more of them would be near at once.
  const wasSeen = useWasSeen(row, 500)
  return (
    <tr ref={row} className={isLost ? 'lost' : undefined}>
      {wasSeen ? (
        columns.map(({ key, title, note, render }, index) => (
          <td key={key} data-label={note ?? title}>
            {isLost && !index && <IconGlyph icon="exclamation-triangle" color="danger" inline />}
            {render(line)}
          </td>
        ))
      ) : (
        <td colSpan={columns.length} />
      )}
    </tr>
  )
}

/**
 * The container that the query in Table measures. It has to be an element around the table, since
 * an element can't be styled by a query on itself.
 */
const Frame = styled.div`
  container-type: inline-size;
  overflow-x: auto;
`

/**
 * As a card, a shift has no visible header: each cell but the first shows its data-label instead,
 * which is the column's note or else its title. The first cell spans both grid columns without a
 * label, so the column that comes first should explain itself. The switch comes at 38.75rem of the
 * frame's width, 620 pixels at a root font size of 16, however wide the screen is.
 */
const Table = styled(StyledTable)`
  font-variant-numeric: tabular-nums;

  th,
  td {
    padding: ${space(1, 2)};
  }

  th {
    vertical-align: top;

    > small {
      display: block;
      font-weight: ${fontWeight('body')};
    }
  }

  tbody > tr {
    height: 50px;
  }

  td:not(:first-of-type) {
    white-space: nowrap;
  }

  tr.lost > td {
    color: ${readableColor('danger')};
  }

  td input:not([type='checkbox'], [type='radio']) {
    font-size: ${fontSize(1)};

    /* what is refused can be read beside its icons */
    &[aria-invalid='true'] {
      min-width: 4em;
    }
  }

  /* where the columns don't fit, each shift is a card */
  @container (max-width: 38.75rem) {
    display: block;

    thead {
      position: absolute;
      clip-path: inset(50%);
    }

    tbody,
    tr,
    td {
      display: block;
    }

    tbody > tr {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      align-items: end;
      gap: ${space(2)};
      height: auto;
      min-height: 300px;
      padding: ${space(2)};
    }

    td {
      padding: 0;
    }

    td:first-of-type {
      grid-column: 1 / -1;
    }

    td:not(:first-of-type)::before {
      content: attr(data-label);
      display: block;
      margin-bottom: ${space(1)};
      font-size: ${fontSize(0)};
      color: ${themeColor('muted')};
    }
  }
`
