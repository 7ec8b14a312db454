/*
 * Lets someone switch the steps of a margin formula on and off and put them in order. Two things
 * are kept apart: the entries, which are the form value and hold only the steps in use, and an
 * order of component ids in local state, which also has places for steps that are off or hidden.
 * Cards are drawn from the order, and each change arranges the entries by it before they go back
 * to the form.
 */
import { isEqual } from 'es-toolkit'
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { useChange } from '@/core/util/useChange'
import { isMediationOrCostsComponent } from '@/domain/rates/client/components'
import { MarginFormulaMediationDisplay } from '@/domain/rates/displays/MarginFormulaMediationDisplay'
import type { MarginFormulaSourceRate } from '@/domain/records/enumKeys'
import type { ClientRateComponent, CostComponent } from '@/domain/records/rates'
import { ReorderableList } from '@/shell/dataviews/list/ReorderableList'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { Callout } from '@/ui/primitives/notices/Callout'
import { NoSalaryComponentNotice } from '../../salary-houses/NoSalaryComponentNotice'
import { MarginFormulaComponentCard } from './MarginFormulaComponentCard'
import {
  addWholeSalary,
  arrangeEntries,
  completeEntries,
  listMarginComponents,
  orderByFormula,
} from './mediationOrder'
import { NoMediationNotice } from './NoMediationNotice'

interface MarginFormulaMediationEditorProps {
  name: string
  sourceRate?: MarginFormulaSourceRate
}

/** The steps from the worker's rate to the client's, in the order in which they are taken. */
export function MarginFormulaMediationEditor({
  name,
  sourceRate = 'WorkerRate',
}: MarginFormulaMediationEditorProps) {
  const { t } = useI18n('modules.margin-formulas.mediation')
  const { value, onChange } = useFormControl<ClientRateComponent[]>({ name })
  const costComponents = useSyncResource('costComponents')
  const available = listMarginComponents(costComponents, sourceRate)
  // Completed for display only: a form without a value shows the salary, but nothing is stored
  // until something changes.
  const entries = completeEntries(value, available)

  // a rate that was agreed with the client had the surcharges in it
  useChange(sourceRate, () => {
    // An empty value can be left alone, as completing it adds the salary anyway.
    if (sourceRate === 'WorkerRate' && value?.length) onChange(addWholeSalary(entries, available))
  })

  // those that come with the other source rate have their places too
  const all = listMarginComponents(costComponents, 'WorkerRate')
  // Includes surcharges that have no card while the client's rate is the source, so that switching
  // another step doesn't lose them.
  const allEntries = completeEntries(value, all)
  const readOrder = () => orderByFormula(all, allEntries)

  // Read from the entries on the first render only; from then on the state leads, unless the
  // entries contradict it.
  const [firstOrder, setOrder] = useState(readOrder)
  // Components that were made while the editor is open get their places at the end.
  const added = available.filter(({ id }) => !firstOrder.includes(id))
  const lastOrder = [...firstOrder, ...added.map(({ id }) => id)]
  // a colleague may have arranged the steps in another way meanwhile
  const order = isEqual(arrangeEntries(entries, lastOrder), entries) ? lastOrder : readOrder()
  // Ids without an available component get no card but keep their place in the order.
  const shown = compact(order.map((id) => available.find((component) => component.id === id)))
  // From a client's rate only an amount will do; a percentage component doesn't count there.
  const hasMargin =
    sourceRate === 'ClientRate'
      ? available.some(({ type }) => type === 'MediationAmount')
      : available.some(isMediationOrCostsComponent)

  function handleChange({ id }: CostComponent, entry: ClientRateComponent | null) {
    // the surcharges too, which come back with the worker's rate
    const others = allEntries.filter(({ cost_component_id }) => cost_component_id !== id)
    // a step that goes has its place when it comes back
    setOrder(order)
    // The entry may be null, for a step that is switched off, and compact leaves it out.
    onChange(arrangeEntries(compact([...others, entry]), order))
  }

  function handleReordered(ids: unknown[]) {
    const moved = shown.map(({ id }) => id).toSorted((a, b) => ids.indexOf(a) - ids.indexOf(b))
    // Steps without a card go behind the moved ones, so that none drops out of the order.
    const hidden = order.filter((id) => !moved.includes(id))
    setOrder([...moved, ...hidden])
    const next = arrangeEntries(entries, moved)
    // With steps 1 and 5, moving the card of 4 between them leaves the entries 1 and 5, so the
    // form doesn't change. Moving 5 above 1 does change it.
    if (!isEqual(next, entries)) onChange(next)
  }

  return (
    <>
      <ReorderableList margin={0} onReordered={handleReordered}>
        {shown.map((component) => (
          <MarginFormulaComponentCard
            key={component.id}
            id={component.id}
            component={component}
            value={entries.find(({ cost_component_id }) => cost_component_id === component.id) ?? null}
            onChange={handleChange}
            sourceRate={sourceRate}
          />
        ))}
      </ReorderableList>
      <MarginFormulaMediationDisplay value={entries} />
      {!hasMargin && <NoMediationNotice sourceRate={sourceRate} />}
      <NoSalaryComponentNotice />
      {sourceRate === 'ClientRate' && entries.length > 1 && (
        <Callout icon="info-circle" message={t('client-rate.only-excluding-vat')} />
      )}
    </>
  )
}
