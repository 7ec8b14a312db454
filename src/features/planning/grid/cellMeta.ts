/*
 * Registers the amounts a selected cell can show, each with an icon and a function that reads the
 * amount from the combined rates and totals of a shift. The list of keys fixes the names, the
 * table supplies what belongs to each, and the registry call joins the two. Code that holds an
 * entry can call its getValue without knowing which amount was chosen.
 */
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import type { ShiftAmounts } from '@/domain/rates/amounts'
import type { ShiftRates } from '@/domain/rates/shift/shiftRates'
import type { Money } from '@/domain/records/values'

type CellAmounts = ShiftRates & ShiftAmounts

interface CellMeta extends EnumMeta {
  getValue: (rates: CellAmounts) => Money
}

/**
 * Adds up one VAT variant over the components: 10 and 2.5 give 12.5, and an empty list gives 0.
 */
const sumComponents = ({ clientRate }: CellAmounts, vat: 'withVat' | 'withoutVat'): Money =>
  clientRate.components.reduce((sum, { rate }) => sum + rate[vat], 0)

const keys = [
  'WorkerRate',
  'ClientRateWithoutVAT',
  'ClientRateWithVAT',
  'Mediation',
  'WorkerShiftAmount',
  'ClientShiftAmountWithoutVAT',
  'ClientShiftAmountWithVAT',
] as const

/**
 * Typed by the keys above, so a key without an entry here doesn't compile.
 */
const metas: Record<(typeof keys)[number], CellMeta> = {
  WorkerRate: { icon: 'coins', getValue: ({ workerRate }) => workerRate.baseRate },
  ClientRateWithoutVAT: { icon: 'coins', getValue: (rates) => sumComponents(rates, 'withoutVat') },
  ClientRateWithVAT: { icon: 'coins', getValue: (rates) => sumComponents(rates, 'withVat') },
  Mediation: { icon: 'euro', getValue: ({ mediationAmount }) => mediationAmount },
  WorkerShiftAmount: { icon: 'money-bill', getValue: ({ workerShiftAmount }) => workerShiftAmount },
  ClientShiftAmountWithoutVAT: {
    icon: 'money-bill',
    getValue: ({ clientShiftAmountWithoutVAT }) => clientShiftAmountWithoutVAT,
  },
  ClientShiftAmountWithVAT: {
    icon: 'money-bill',
    getValue: ({ clientShiftAmountWithVAT }) => clientShiftAmountWithVAT,
  },
}

/** The amount that a selected cell shows. */
export const PlanningCellMetaData = registerEnum('PlanningCellMetaData', keys, metas)
export type PlanningCellMetaData = KeyOf<typeof PlanningCellMetaData>
