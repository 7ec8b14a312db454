/*
 * Shows a row for each given day and lets the user add an expense to one or more days through a
 * dialog. The rows appear in date order, but their form names use the index in the unsorted
 * `dates`, which is where the values of a day stand in `shifts`. The step keeps which cost
 * components have a field and for which day the dialog is open. Submitting the dialog puts the
 * value in the form, gives the component a field and closes the dialog.
 */
import { uniqBy } from 'es-toolkit'
import { useState } from 'react'
import { PlacementSettingsProperties } from '@/blocks/placements/PlacementSettingsProperties'
import { useSyncResource } from '@/core/store/readers'
import type { PlacementDay } from '@/domain/actions/declarations'
import { isAddedByHand, isExpenseValidOn, orderDeclarableExpenses } from '@/domain/declarations/expenses'
import type { Location } from '@/domain/records/people'
import type { DeclarationSettings } from '@/domain/records/rates'
import type { Placement } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFormData } from '@/ui/forms/useFormData'
import { AddExpenseDialog, type AddExpenseResult } from '../dialogs/AddExpenseDialog'
import { PlacementDeclarationRow } from './PlacementDeclarationRow'

interface PlacementDeclarationTimesStepProps {
  placement: Placement
  locations: readonly Location[]
  /** Of the rows, in their order. */
  dates: readonly ApiDate[]
}

interface ExpenseTarget {
  date: ApiDate
  location: Location | undefined
}

/** What was worked on each day. */
export function PlacementDeclarationTimesStep(props: PlacementDeclarationTimesStepProps) {
  const { placement, locations, dates } = props
  const { declaration_settings: settings } = placement.settings
  const { register } = useEnclosingForm('PlacementDeclarationTimesStep')
  // Only the result of the first render becomes the state. After that the list grows through
  // `handleExpense` alone, so clearing a value doesn't take its field away.
  const [expenses, setExpenses] = useState(useStartingExpenses(settings))
  const [target, setTarget] = useState<ExpenseTarget>()
  // Sorts a copy, because the order of `dates` gives the row numbers. If it holds the 3rd and then
  // the 1st of a month, the 1st is shown on top but keeps the name `shifts.1`.
  const sortedDates = dates.toSorted()

  function handleExpense({ dates: chosenDates = [], costComponent, value }: AddExpenseResult) {
    // The position in this ordered list is the position in the `expenses` of a day; the draft
    // pairs the two in the same way. The raw list from the settings may have another order.
    const declarable = orderDeclarableExpenses(settings)
    const position = declarable.findIndex(({ cost_component_id }) => cost_component_id === costComponent.id)
    // Each date is paired with its row before the filter, so the row numbers survive it. If the
    // second and third of three rows are chosen and the expense has position 1, the names are
    // `shifts.1.expenses.1.value` and `shifts.2.expenses.1.value`. Chosen days on which the
    // expense isn't valid are skipped.
    const names = [...dates.entries()]
      .filter(([, date]) => chosenDates.includes(date) && isExpenseValidOn(declarable[position]!, date))
      .map(([row]) => `shifts.${row}.expenses.${position}.value`)
    register(
      names,
      names.map(() => value),
    )
    // Adding a component that already has a field keeps the one entry, so it doesn't get a second
    // field.
    setExpenses(uniqBy([...expenses, costComponent], ({ id }) => id))
    setTarget(undefined)
  }

  return (
    <>
      <PlacementSettingsProperties placement={placement} />
      <div>
        {sortedDates.map((date) => (
          <PlacementDeclarationRow
            key={date}
            placement={placement}
            locations={locations}
            date={date}
            name={`shifts.${dates.indexOf(date)}`}
            enabledExpenseCostComponents={expenses}
            onAddExpense={setTarget}
          />
        ))}
      </div>
      {target && (
        <AddExpenseDialog
          {...target}
          declarationSettings={settings}
          otherDatesForLocation={
            locations.length === 1 ? sortedDates.filter((date) => date > target.date) : undefined
          }
          onSubmit={handleExpense}
          onCancel={() => setTarget(undefined)}
        />
      )}
    </>
  )
}

/** The expenses that have a field when the step opens: those that are usual, and those that have a value. */
function useStartingExpenses(settings: DeclarationSettings | null | undefined) {
  const costComponents = useSyncResource('costComponents')
  const rows = useFormData<PlacementDay[]>('shifts')
  // An empty value, such as null or 0, doesn't count as entered and gives no field by itself.
  const entered = rows.flatMap((row) => row.expenses ?? []).filter(({ value }) => value)
  const usual = (settings?.declarable_expenses ?? []).filter((expense) => !isAddedByHand(expense))
  const ids = new Set([...usual, ...entered].map(({ cost_component_id }) => cost_component_id))
  // An expense that is both usual and entered appears once, in the order of the store.
  return costComponents.filter(({ id }) => ids.has(id))
}
