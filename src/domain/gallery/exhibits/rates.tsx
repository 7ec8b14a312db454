/*
 * Shows rate views, margin formulas, surcharges, agreements and expense inputs as gallery
 * exhibits. Apart from Expenses, which uses fixed settings, the components pick their records from
 * the store that withRecords supplies and pass them to the display components. ForWorkers goes
 * furthest: it also calculates a rate for each shift before it shows them. When the record they
 * need is absent, the components that depend on one leave the view out.
 */
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { ExpenseInput } from '@/domain/costs/ExpenseInput'
import { withRecords } from '@/domain/gallery/withRecords'
import { EffectiveRatesBar } from '@/domain/rates/displays/EffectiveRatesBar'
import { MarginFormulaMediationDisplay } from '@/domain/rates/displays/MarginFormulaMediationDisplay'
import { ShiftRatesView } from '@/domain/rates/displays/ShiftRatesView'
import { SurchargesSchedule } from '@/domain/rates/displays/SurchargesSchedule'
import { useRateAgreementDescription } from '@/domain/rates/displays/useRateAgreementDescription'
import { WorkerShiftSurcharges } from '@/domain/rates/displays/WorkerShiftSurcharges'
import { useWorkerRateCalculator } from '@/domain/rates/shift/useRateCalculators'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import type { Exhibit } from '@/ui/gallery/exhibit'
import { List } from '@/ui/lists/List'
import { Flex } from '@/ui/primitives/layout/Flex'

function Rates() {
  // findLast takes the last booked shift in the order of the store, which needn't be the latest by
  // date. Of the sample shifts only the first is booked, so that is the one shown; without any, no
  // view is made.
  const shift = useSyncResource('shifts').findLast(({ status }) => status === 'Booked')
  return shift && <ShiftRatesView shift={shift} />
}

function Formulas() {
  // A formula without client_rate_components yields that empty value instead of an element, and
  // React draws nothing for it. The others appear twice, in full and compact, so that the two
  // forms can be compared.
  const formulas = useSyncResource('marginFormulas')
  return formulas.map(
    ({ id, configuration: { client_rate_components: value } }) =>
      value && (
        <Flex key={id} vertical gap={2} margin={[0, 0, 3]}>
          <MarginFormulaMediationDisplay value={value} />
          <MarginFormulaMediationDisplay value={value} compact />
        </Flex>
      ),
  )
}

function Schedule() {
  // Takes the first version of the first house. The `?.` covers an empty list of houses, and the
  // check before the element covers a house with an empty list of versions.
  const house = useSyncResource('salaryHouses')[0]
  const version = house?.versions[0]
  return house && version && <SurchargesSchedule house={house} version={version} baseRate={15} showOnCall />
}

function ForWorkers() {
  const booked = useSyncResource('shifts').filter(({ status }) => status === 'Booked')
  // The worker of the last booked shift decides whose shifts are shown. Without a booked shift the
  // id is undefined, no worker is found and the component returns null, but only after the hooks
  // have run, since their order has to stay the same between renders.
  const worker = useSyncModel('workers', booked.at(-1)?.worker_id)
  // Used on this worker's shifts alone, because the calculation gets shift and worker side by side
  // and they have to belong together. The rate goes on a copy of the shift, so the store's records
  // stay as they were; the bars and the surcharges then share these same priced copies.
  const calculateRate = useWorkerRateCalculator()
  if (!worker) return null
  const priced = booked
    .filter(({ worker_id }) => worker_id === worker.id)
    .map((shift) => ({ ...shift, rate: calculateRate({ shift, worker, shiftIsAlreadyBooked: true }) }))
  return (
    <Flex vertical gap={3} alignItems="flex-start">
      {priced.map((shift) => (
        <EffectiveRatesBar key={shift.id} rate={shift.rate} shift={shift} />
      ))}
      <WorkerShiftSurcharges shifts={priced} />
    </Flex>
  )
}

function Agreements() {
  // The first agreement of each kind, or undefined when there is none. Both description hooks are
  // called inside the JSX, yet unconditionally and in a fixed order, so a missing agreement has to
  // be passed on to the hook and not skipped around it.
  const [worker] = useSyncResource('workerRateAgreements')
  const [client] = useSyncResource('clientRateAgreements')
  return (
    <>
      <List items={compact([useRateAgreementDescription(worker)])} />
      <List items={compact([useRateAgreementDescription(client)])} />
    </>
  )
}

/**
 * Covers the types Amount, Units and Minutes. Units comes twice: once with a step of 1 for a
 * distance to fill in, once with a fixed value of 12. No value or change handler is passed.
 */
const Expenses = () => (
  <Flex vertical gap={2}>
    <FieldLayout label="Parkeerkosten">
      <ExpenseInput type="Amount" expenseSettings={{}} />
    </FieldLayout>
    <FieldLayout label="Reisafstand">
      <ExpenseInput type="Units" expenseSettings={{ unit_label: 'km', unit_step: 1 }} />
    </FieldLayout>
    <FieldLayout label="Reistijd">
      <ExpenseInput type="Minutes" expenseSettings={{}} />
    </FieldLayout>
    <FieldLayout label="Vaste afstand">
      <ExpenseInput type="Units" expenseSettings={{ unit_label: 'km', fixed_value: 12 }} />
    </FieldLayout>
  </Flex>
)

export const exhibits: Exhibit[] = [
  { name: 'ShiftRatesView', Component: withRecords(Rates) },
  { name: 'Margin formulas', Component: withRecords(Formulas) },
  { name: 'SurchargesSchedule', Component: withRecords(Schedule) },
  { name: 'Rates for workers', Component: withRecords(ForWorkers) },
  { name: 'Rate agreements', Component: withRecords(Agreements) },
  { name: 'ExpenseInput', Component: withRecords(Expenses) },
]
