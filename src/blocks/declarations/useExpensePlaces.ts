import { isEqual, mapValues } from 'es-toolkit'
import { useStore } from 'jotai'
import { useLayoutEffect, useRef } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import type { DeclaredExpense } from '@/domain/actions/declarations'
import type { FormApi } from '@/ui/forms/engine/form'

/** What the rows of a form start from, by where they stand in it: "shifts.3.expenses". */
export type ExpenseLists = Readonly<Record<string, readonly DeclaredExpense[]>>

interface FilledInExpense extends DeclaredExpense {
  isChanged: boolean
}

const listIds = (expenses: readonly DeclaredExpense[]) => expenses.map((expense) => expense.cost_component_id)

/**
 * An expense stands in its row by place. When other ones can be declared than before, what was filled in goes along
 * with its expense, instead of counting for the one that took its place.
 */
export function useExpensePlaces<Data extends object>(form: FormApi<Data>, lists: ExpenseLists): void {
  const { t } = useI18n('components.declarations.declare-shifts')
  const store = useStore()
  const toast = useFeedback()?.toast
  const { costComponents } = useSyncResources('costComponents')
  const filledIn = useRef<Readonly<Record<string, readonly FilledInExpense[]>>>({})

  function handleLost(lost: readonly DeclaredExpense[]) {
    const ids = new Set(listIds(lost))
    const names = costComponents.filter(({ id }) => ids.has(id)).map(({ title }) => title)
    toast?.warn(t('lost-expenses', { expenses: names.join(', ') }))
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: only other lists move anything
  useLayoutEffect(() => {
    const lost = Object.entries(lists).flatMap(([path, expenses]) => {
      const before = filledIn.current[path]
      return before && !isEqual(listIds(before), listIds(expenses))
        ? placeExpenses(form, path, before, expenses)
        : []
    })
    if (lost.length) handleLost(lost)
    // this runs before the form takes over what it starts from next
    return () => {
      filledIn.current = mapValues(lists, (expenses, path) =>
        expenses.map(({ cost_component_id, value: first }, place) => {
          const value = (store.get(form.getFieldAtom(`${path}.${place}.value`)).value ?? null) as
            | number
            | null
          return { cost_component_id, value, isChanged: value !== first }
        }),
      )
    }
  }, [form, store, lists])
}

/** Gives what was filled in for expenses that are there no more. */
function placeExpenses<Data extends object>(
  { register, unregister }: FormApi<Data>,
  path: string,
  before: readonly FilledInExpense[],
  expenses: readonly DeclaredExpense[],
): FilledInExpense[] {
  const fields = expenses.flatMap(({ cost_component_id: id, value }, place) => {
    const own = before.find(({ cost_component_id, isChanged }) => isChanged && cost_component_id === id)
    return [
      [`${path}.${place}.cost_component_id`, id],
      [`${path}.${place}.value`, own ? own.value : value],
    ] as const
  })
  register(
    fields.map(([name]) => name),
    fields.map(([, value]) => value),
  )
  if (before.length > expenses.length) {
    unregister(before.slice(expenses.length).map((_, rest) => `${path}.${expenses.length + rest}.*`))
  }
  const ids = new Set(listIds(expenses))
  return before.filter(
    ({ cost_component_id, isChanged, value }) => isChanged && value && !ids.has(cost_component_id),
  )
}
