/*
 * Decides which columns the table of shifts has and how each draws its cell. The columns depend on
 * the lines taken together: a rate that one shift has gives a column for all, and the role is
 * shown only when there are several. Descriptive columns come first and rate columns after them,
 * the worker's before the client's. A cell gets the whole line, and the rate cells pass its atoms
 * and calculated rates to the inputs, so no edited value is kept here.
 */
import { sortBy, uniq } from 'es-toolkit'
import type { ReactNode } from 'react'
import { OnCallIcon } from '@/blocks/shifts/cells/OnCallIcon'
import { dateFormats, formatHours } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { ShiftTimes } from '@/domain/labels/ShiftTimes'
import { VatNote } from '@/domain/labels/VatNote'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { isClientRateFixed } from '@/domain/rates/client/baseRate'
import { useAdditionalRateLabel } from '@/domain/rates/worker/useAdditionalRateLabel'
import type { AdditionalRates } from '@/domain/records/rates'
import { getShiftHours } from '@/domain/shifts/times'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import type { PreparedShiftLine } from '../createBookings'
import { AdditionalRateInput, BaseRateInput, VatRateInput } from './ShiftLineInputs'

export interface ShiftLineColumn {
  /**
   * Identifies the column among its neighbours, which is why additional rates carry a worker or
   * client prefix: both sides can have a rate with the same key. For the descriptive columns it is
   * also the name that the title is translated from.
   */
  key: string
  /** Above the column; one that belongs to the column before it has none. */
  title?: string
  /** Below the title. */
  note?: string
  /** In pixels. */
  width?: number
  render: (line: PreparedShiftLine) => ReactNode
}

const rateWidth = 140

/** What the shifts can be priced by besides the usual rate. */
function useAdditionalRates(rates: readonly (AdditionalRates | null | undefined)[]) {
  const labelOf = useAdditionalRateLabel()
  // The union over all lines: with keys a and b on one shift and b and c on another, there are
  // three columns. A shift without the key leaves its cell empty. Sorting goes by the translated
  // label, so the order can differ between languages.
  const keys = uniq(rates.flatMap((each) => Object.keys(each ?? {})))
  return sortBy(
    keys.map((key) => ({ key, label: labelOf(key) })),
    ['label'],
  )
}

function useRateColumns(lines: readonly PreparedShiftLine[]): ShiftLineColumn[] {
  const { word, attr } = useI18n()
  const costComponents = useSyncResource('costComponents')
  // Taken from the calculated rates and not from the atoms, so editing an amount can't add or
  // remove a column.
  const workerRates = useAdditionalRates(lines.map((line) => line.calculated_worker_rate.additionalRates))
  const clientRates = useAdditionalRates(lines.map((line) => line.calculated_client_rate.additionalRates))
  // One line with VAT included is enough to put the note on the client rate of every line, as the
  // amounts in the column could otherwise not be compared. When no line includes VAT the notes are
  // left out.
  const hasRatesWithVat = lines.some((line) => line.vat_is_included_in_client_rate)
  // Asked per line, since both the margin formula and the shift play a part. The base rate and the
  // additional rates of the client share the answer, so they are fixed or editable together.
  const hasFixedClientRates = ({ calculated_client_rate, shift }: PreparedShiftLine) =>
    isClientRateFixed(calculated_client_rate.marginFormula, shift, costComponents)
  // The usual rate is called regular only when columns for additional rates stand beside it; alone
  // it needs no distinction.
  const noteFor = (additional: readonly unknown[]) => (additional.length ? word('regular') : undefined)
  // Additional rates have to follow their base rate directly: they have a note but no title, and
  // read as part of the titled column before them.
  return [
    {
      key: 'worker_rate',
      title: attr('worker_rate'),
      note: noteFor(workerRates),
      width: rateWidth,
      render: (line) => (
        <BaseRateInput
          label={attr('worker_rate')}
          calculated={line.calculated_worker_rate.baseRate}
          atom={line.atoms.worker_rate}
        />
      ),
    },
    ...workerRates.map(({ key, label }) => ({
      key: `worker-${key}`,
      note: label,
      width: rateWidth,
      // The input's own label joins the title and the note, because the column header alone
      // doesn't say whose rate it is.
      render: (line: PreparedShiftLine) => (
        <AdditionalRateInput
          label={labelled(attr('worker_rate'), label)}
          rateKey={key}
          calculated={line.calculated_worker_rate.additionalRates}
          atom={line.atoms.worker_additional_rates}
        />
      ),
    })),
    {
      key: 'worker_vat_rate',
      title: attr('worker_vat_rate'),
      width: 190,
      // Without an agreement this is undefined, and the rate can be chosen.
      render: (line) => (
        <VatRateInput
          label={attr('worker_vat_rate')}
          agreed={line.calculated_worker_rate.workerRateAgreement?.rate.vat_rate}
          atom={line.atoms.worker_vat_rate}
        />
      ),
    },
    {
      key: 'client_rate',
      title: attr('client_rate'),
      note: noteFor(clientRates),
      width: rateWidth,
      render: (line) => (
        <>
          <BaseRateInput
            label={attr('client_rate')}
            calculated={line.calculated_client_rate.baseRate}
            isFixed={hasFixedClientRates(line)}
            atom={line.atoms.client_rate}
          />
          {hasRatesWithVat && <VatNote isIncluded={line.vat_is_included_in_client_rate} />}
        </>
      ),
    },
    ...clientRates.map(({ key, label }) => ({
      key: `client-${key}`,
      note: label,
      width: rateWidth,
      render: (line: PreparedShiftLine) => (
        <AdditionalRateInput
          label={labelled(attr('client_rate'), label)}
          rateKey={key}
          calculated={line.calculated_client_rate.additionalRates}
          isFixed={hasFixedClientRates(line)}
          atom={line.atoms.client_additional_rates}
        />
      ),
    })),
  ]
}

/** The columns of the table of shifts; rates can be changed in theirs. */
export function useShiftLineColumns(lines: readonly PreparedShiftLine[]): ShiftLineColumn[] {
  const { attr } = useI18n()
  const { formatDate } = useLocale()
  const titleOf = useTitleOfRole()
  const rateColumns = useRateColumns(lines)
  // With one role for all shifts the column would repeat itself on each row, so it is left out.
  const hasSeveralRoles = uniq(lines.map(({ shift }) => shift.role_id)).length > 1
  // The worker has to stay first: the table puts its warning about a lost shift in the first cell,
  // and the card layout gives that cell the full width without a label.
  const attributes = compact<ShiftLineColumn>([
    { key: 'worker_id', render: ({ worker }) => <WorkerLabel worker={worker} link /> },
    hasSeveralRoles && { key: 'role_id', render: ({ shift }) => shift.role && titleOf(shift.role) },
    { key: 'date', render: ({ shift }) => formatDate(shift.date) },
    { key: 'day', render: ({ shift }) => formatDate(shift.date, dateFormats.weekDay) },
    {
      key: 'times',
      render: ({ shift }) => (
        <>
          <ShiftTimes shift={shift} referenceDate={shift.date} hideBreaktime /> <OnCallIcon shift={shift} />
        </>
      ),
    },
    {
      key: 'hours_breaktime',
      // No break and a break of 0 hours look the same.
      render: ({ shift }) => (shift.hours_breaktime ? formatHours(shift.hours_breaktime) : <EmptyValue />),
    },
    { key: 'hours', render: ({ shift }) => formatHours(getShiftHours(shift)) },
  ])
  // Titles are filled in for the descriptive columns alone. The rate columns bring their own, and
  // giving a title to those with just a note would undo their grouping under the base rate.
  return [...attributes.map((column) => ({ ...column, title: attr(column.key) })), ...rateColumns]
}
