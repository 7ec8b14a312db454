import styled from '@emotion/styled'
import { type ReactNode, useMemo, useState } from 'react'
import { DeclaredShiftsTable } from '@/blocks/declarations/declared/DeclaredShiftsTable'
import { useDeclaredShiftsWithComponents } from '@/blocks/declarations/declared/useDeclaredShiftsWithComponents'
import { useI18n } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import type { SortBy } from '@/shell/dataviews/dataContext'
import { SelectionFieldSync } from '@/shell/dataviews/selection/SelectionFieldSync'
import { Button } from '@/ui/buttons/Button'
import { FormSection } from '@/ui/forms/FormSection'
import { handsOnFocus } from '@/ui/overlays/focusable'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { ProposedIds } from './ProposedIds'
import { ShiftSelectionSummary } from './ShiftSelectionSummary'

interface DeclaredShiftsSelectionProps {
  /** Of the field that holds the ids of the selected shifts. */
  name: string
  /** With their declarations and the lines of these. */
  shifts: readonly Shift[]
  /** What the user narrowed the shifts by. */
  choice: unknown
  /** Counts what the agency charges on top of the worker's pay. */
  showClientRates?: boolean
  /** Stands in another section. */
  sub?: boolean
  /** After the selection, where there is something to select. */
  children?: ReactNode
}

const byDate: SortBy = { attribute: 'date', direction: 'asc' }

/** Proposes all shifts, and lets the user take single ones out. */
export function DeclaredShiftsSelection(props: DeclaredShiftsSelectionProps) {
  const { name, shifts, choice, children, ...look } = props
  const ids = useMemo(() => shifts.map(({ id }) => id), [shifts])
  return (
    <>
      <ProposedIds name={name} ids={ids} choice={choice} keepsPicks />
      {shifts.length > 0 && (
        <>
          <SelectionProvider allowedKeys={ids}>
            <SelectionFieldSync name={name} />
            <Selection shifts={shifts} {...look} />
          </SelectionProvider>
          {children}
        </>
      )}
    </>
  )
}

type SelectionProps = Pick<DeclaredShiftsSelectionProps, 'shifts' | 'showClientRates' | 'sub'>

function Selection({ shifts, showClientRates, sub }: SelectionProps) {
  const { t, word } = useI18n('components.payouts.create-payout-form')
  const [isManual, setIsManual] = useState(false)
  return (
    <FormSection sub={sub} title={word('selection')} icon="check-square">
      {isManual ? (
        <ManualSelection shifts={shifts} showClientRates={showClientRates} />
      ) : (
        <DataProvider records={shifts} defaultSortBy={byDate} disableFilters>
          <ShiftSelectionSummary />
          <div>
            <Button
              ref={handsOnFocus}
              plain
              variant="secondary"
              icon="list-check"
              label={t('select-manually')}
              onClick={() => setIsManual(true)}
            />
          </div>
        </DataProvider>
      )}
    </FormSection>
  )
}

/** Only this table needs what each shift comes to. */
function ManualSelection({ shifts, showClientRates }: SelectionProps) {
  const declared = useDeclaredShiftsWithComponents({ shifts, showClientRates })
  return (
    <TableBox>
      <DataProvider records={declared} defaultSortBy={byDate} disableFilters>
        <DeclaredShiftsTable showClientRates={showClientRates} />
      </DataProvider>
    </TableBox>
  )
}

const TableBox = styled.div`
  display: flex;
  flex-direction: column;
  height: 550px;
  max-height: 80dvh;
`
