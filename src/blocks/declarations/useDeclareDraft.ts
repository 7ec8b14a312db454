import { isEqual, omit } from 'es-toolkit'
import { useMemo, useState } from 'react'
import type { DeclaredExpense } from '@/domain/actions/declarations'
import { hasFixedValue, orderDeclarableExpenses } from '@/domain/declarations/expenses'
import type { PreparedShift } from '@/domain/declarations/preparedShift'
import type { CostComponent } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import type { RecordRows } from '@/ui/forms/recordRows'
import { useFormDraft } from '@/ui/forms/useFormDraft'
import { type DeclareShiftsData, type DeclareShiftValues, toStoredRow } from './declareForm'

type Rows = RecordRows<DeclareShiftValues>

/** The rows that were changed but not sent, by the id of their shift, with what each started from. */
type DeclareDraft = Record<RecordId, { from: DeclareShiftValues; row: DeclareShiftValues }>

/** Undefined when nothing was changed. */
function buildDraft(rows: Rows, start: Rows): DeclareDraft | undefined {
  const changed = Object.entries(start).flatMap(([id, from]) => {
    const row = rows[Number(id)]
    return row && !isEqual(toStoredRow(row), toStoredRow(from)) ? [[id, { from, row }] as const] : []
  })
  return changed.length ? Object.fromEntries(changed) : undefined
}

const withoutExpenses = (row: DeclareShiftValues): DeclareShiftValues => ({ ...row, expenses: [] })

/** Others may be declarable by now, or fixed, and what nobody changed may start from another value. */
function selectDraftExpenses(
  { from, row }: DeclareDraft[RecordId],
  { expenses }: DeclareShiftValues,
  { declaration_settings }: PreparedShift,
): DeclaredExpense[] {
  const declarable = orderDeclarableExpenses(declaration_settings)
  return expenses.map((first, place) => {
    const isSame = ({ cost_component_id }: DeclaredExpense) => cost_component_id === first.cost_component_id
    const typed = row.expenses.find(isSame)
    const isKept = typed?.value !== from.expenses.find(isSame)?.value && !hasFixedValue(declarable[place]!)
    return typed && isKept ? typed : first
  })
}

interface DraftStart {
  prepared: readonly PreparedShift[]
  initialData: DeclareShiftsData
}

/** What of it still holds: a shift that has changed since starts anew. */
function selectDraftRows(draft: DeclareDraft | undefined, { prepared, initialData }: DraftStart): Rows {
  const rows: Rows = {}
  for (const shift of prepared) {
    const first = initialData.shifts[shift.id]
    const kept = draft?.[shift.id]
    if (first && kept && isEqual(withoutExpenses(kept.from), toStoredRow(withoutExpenses(first)))) {
      rows[shift.id] = { ...kept.row, expenses: selectDraftExpenses(kept, first, shift) }
    }
  }
  return rows
}

/** Whether it leaves nothing to declare: who comes back then has come for what was skipped. */
const skipsEverything = (draft: DeclareDraft | undefined, start: DraftStart): boolean =>
  Object.values({ ...start.initialData.shifts, ...selectDraftRows(draft, start) }).every(
    ({ is_skipped }) => is_skipped,
  )

interface DraftOptions extends DraftStart {
  costComponents: readonly CostComponent[]
  isKept: boolean | undefined
}

/** What was filled in on an earlier visit, and the expenses that need a field for it. */
export function useDeclareDraft({ prepared, initialData, costComponents, isKept }: DraftOptions) {
  const { restored, save } = useFormDraft<DeclareDraft>(isKept ? 'declare' : undefined)
  // as the form opened: what is skipped stays so when the others leave the list
  const [draft, setDraft] = useState(() =>
    skipsEverything(restored, { prepared, initialData }) ? undefined : restored,
  )
  const draftRows = useMemo(
    () => selectDraftRows(draft, { prepared, initialData }),
    [draft, prepared, initialData],
  )
  const [expenses] = useState(() => {
    const filledIn = Object.values(draftRows).flatMap((row) => row.expenses.filter(({ value }) => value))
    const ids = new Set(filledIn.map(({ cost_component_id }) => cost_component_id))
    return costComponents.filter(({ id }) => ids.has(id))
  })
  const renewed = prepared.filter(({ id }) => draft?.[id] && !draftRows[id])
  const keep = (data: DeclareShiftsData) => {
    if (isKept) save(buildDraft(data.shifts, initialData.shifts))
  }
  return {
    data: useMemo(
      () => ({ ...initialData, shifts: { ...initialData.shifts, ...draftRows } }),
      [initialData, draftRows],
    ),
    expenses,
    /** They start anew, whatever was filled in. */
    renewed,
    /** Who has been told of them isn't told again. */
    forgetRenewed(data: DeclareShiftsData) {
      setDraft(
        omit(
          draft ?? {},
          renewed.map(({ id }) => id),
        ),
      )
      keep(data)
    },
    save: keep,
    forget: () => save(undefined),
  }
}
