/*
 * Registers the enums of the finance domain, each with an icon and often a color for its keys. The
 * keys themselves come from `enumKeys`, so this module adds only how they look. Each constant is
 * paired with a type of the same name that is derived from it, which lets one import serve as
 * value and as type. The registered name also matters outside this module: `finance.test.ts` uses
 * it to find the Dutch titles, and fails for a key that has none. Exporting an enum here is enough
 * to have it tested.
 */
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import type { SyncedResourceName } from '@/core/store/record'
import {
  automaticProcessingPreferenceKeys,
  bankTransactionBatchTypeKeys,
  clientRateAgreementApplyWorkerRateSurchargesKeys,
  feeCategoryKeys,
  invoiceBatchStatusKeys,
  marginFormulaSourceRateKeys,
  payableByKeys,
  payoutFeeUnitKeys,
  payoutFeeValueTypeKeys,
  payoutStatusKeys,
  rateAgreementTypeKeys,
  salaryHouseRateTypeKeys,
  salaryHouseTargetKeys,
  vatRateKeys,
} from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/**
 * Extends the usual metadata, so code that handles a payer can find the records to choose from
 * without a switch on the key.
 */
interface PayerMeta extends EnumMeta {
  /** Where the payers are found; the tenant is the only one of its kind. */
  resource?: SyncedResourceName
}

/**
 * Typed by the key list, so a payer added there doesn't compile until it has an entry here. The
 * spread copies the shared icon data before `resource` is added, which leaves `modelIcons` itself
 * unchanged; `Tenant` adds nothing and uses the shared object directly.
 */
const payers: Record<(typeof payableByKeys)[number], PayerMeta> = {
  Client: { ...modelIcons.client, resource: 'clients' },
  Worker: { ...modelIcons.worker, resource: 'workers' },
  Tenant: modelIcons.tenant,
}

/** Who pays a line. */
export const PayableBy = registerEnum('PayableBy', payableByKeys, payers)
/**
 * Derived from the constant, so the type follows the key list and needs no upkeep of its own.
 */
export type PayableBy = KeyOf<typeof PayableBy>

/**
 * `None` and `Exempt` are separate keys and must not be merged: they share a color, and only the
 * icon and title tell them apart. The icon `'0'` is a name in a string, not a number.
 */
export const VatRate = registerEnum('VatRate', vatRateKeys, {
  High: { icon: 'arrow-circle-up', color: 'primary' },
  Low: { icon: 'arrow-circle-down', color: 'secondary' },
  None: { icon: '0', color: 'tertiary' },
  Exempt: { icon: 'ban', color: 'tertiary' },
})
export type VatRate = KeyOf<typeof VatRate>

/** What an agreed rate is read from. */
export const RateAgreementType = registerEnum('RateAgreementType', rateAgreementTypeKeys, {
  SalaryHouse: { icon: modelIcons.salaryHouse.icon, color: 'primary' },
  ShiftTypeSet: { icon: modelIcons.shiftType.icon, color: 'tertiary' },
  Fixed: { icon: 'circle-euro', color: 'secondary' },
  Empty: { icon: 'inbox', color: 'muted' },
  None: { icon: 'ban', color: 'muted' },
})
export type RateAgreementType = KeyOf<typeof RateAgreementType>

/** Which of the worker's surcharges a client pays too. */
export const ClientRateAgreementApplyWorkerRateSurcharges = registerEnum(
  'ClientRateAgreementApplyWorkerRateSurcharges',
  clientRateAgreementApplyWorkerRateSurchargesKeys,
  {
    All: { icon: 'badge-percent', color: 'primary' },
    OnCall: { icon: modelIcons.onCall.icon, color: 'tertiary' },
    None: { icon: 'times', color: 'danger' },
  },
)
export type ClientRateAgreementApplyWorkerRateSurcharges = KeyOf<
  typeof ClientRateAgreementApplyWorkerRateSurcharges
>

/**
 * Has entries for the same two keys as `MarginFormulaSourceRate`, but is registered under its own
 * name, so its titles are separate. The colors differ as well: `ClientRate` is `attention` here
 * and `secondary` there.
 */
export const SalaryHouseTarget = registerEnum('SalaryHouseTarget', salaryHouseTargetKeys, {
  WorkerRate: { icon: modelIcons.worker.icon, color: 'primary' },
  ClientRate: { icon: modelIcons.client.icon, color: 'attention' },
})
export type SalaryHouseTarget = KeyOf<typeof SalaryHouseTarget>

/** Where the base rate of a salary house comes from. */
export const SalaryHouseRateType = registerEnum('SalaryHouseRateType', salaryHouseRateTypeKeys, {
  Scales: { icon: modelIcons.salaryScale.icon, color: 'secondary' },
  Fixed: { icon: 'circle-euro', color: 'primary' },
  ShiftTypeSet: { icon: modelIcons.shiftType.icon, color: 'tertiary' },
  OnlySurcharges: { icon: 'plus-hexagon', color: 'muted' },
})
/**
 * `Fixed` and `ShiftTypeSet` also occur in `RateAgreementType`, with the same icons. `Fixed` has
 * another color there, so the metadata of the two can't simply be shared.
 */
export type SalaryHouseRateType = KeyOf<typeof SalaryHouseRateType>

/** The rate that the other one follows from. */
export const MarginFormulaSourceRate = registerEnum('MarginFormulaSourceRate', marginFormulaSourceRateKeys, {
  WorkerRate: { icon: modelIcons.worker.icon, color: 'primary' },
  ClientRate: { icon: modelIcons.client.icon, color: 'secondary' },
})
export type MarginFormulaSourceRate = KeyOf<typeof MarginFormulaSourceRate>

/** How often invoices and payouts are made by themselves. */
export const AutomaticProcessingPreference = registerEnum(
  'AutomaticProcessingPreference',
  automaticProcessingPreferenceKeys,
  {
    Disabled: { icon: 'ban', color: 'muted' },
    Daily: { icon: 'calendar-day', color: 'primary' },
    Weekly: { icon: 'calendar-week', color: 'secondary' },
    TwiceMonthly: { icon: 'calendar-week', color: 'secondary' },
    Monthly: { icon: 'calendar-alt', color: 'tertiary' },
    Quarterly: { icon: 'square-q', color: 'info' },
  },
)
/**
 * `Weekly` and `TwiceMonthly` have the same icon and color, so a screen that shows this value
 * needs the title to make the difference clear.
 */
export type AutomaticProcessingPreference = KeyOf<typeof AutomaticProcessingPreference>

/**
 * These entries have no color, so code that shows a category can't count on one.
 */
export const FeeCategory = registerEnum('FeeCategory', feeCategoryKeys, {
  AdministrationCosts: { icon: 'suitcase' },
  SelfBilling: { icon: modelIcons.selfBilling.icon },
  Factoring: { icon: 'hand-holding-usd' },
  Mediation: { icon: 'badge-percent' },
  Other: { icon: 'ellipsis-h' },
})
export type FeeCategory = KeyOf<typeof FeeCategory>

/** What a fee of a payout method is charged for. */
export const PayoutFeeUnit = registerEnum('PayoutFeeUnit', payoutFeeUnitKeys, {
  Invoice: { icon: modelIcons.invoice.icon },
  Hour: { icon: 'clock' },
})
export type PayoutFeeUnit = KeyOf<typeof PayoutFeeUnit>

/**
 * Registered apart from `PayoutFeeUnit`, and nothing here ties the two together: a rule about
 * which combinations are allowed has to be kept elsewhere.
 */
export const PayoutFeeValueType = registerEnum('PayoutFeeValueType', payoutFeeValueTypeKeys, {
  Percentage: { icon: 'badge-percent' },
  Amount: { icon: 'euro' },
})
export type PayoutFeeValueType = KeyOf<typeof PayoutFeeValueType>

/**
 * Shared by the two statuses below, so a changed icon or color shows in both. `as const` keeps the
 * icons and colors as literal types; without it they would widen to `string` before they reach
 * `registerEnum`.
 */
const batchStatuses = {
  Created: { icon: 'star', color: 'primary' },
  Queued: { icon: 'hourglass-clock', color: 'primary' },
  Processing: { icon: 'bars-progress', color: 'tertiary' },
  Completed: { icon: 'check-circle', color: 'success' },
  CompletedWithErrors: { icon: 'circle-exclamation', color: 'warning' },
  Failed: { icon: 'exclamation-triangle', color: 'danger' },
} as const

export const InvoiceBatchStatus = registerEnum('InvoiceBatchStatus', invoiceBatchStatusKeys, batchStatuses)
export type InvoiceBatchStatus = KeyOf<typeof InvoiceBatchStatus>

/**
 * Uses the metadata of `InvoiceBatchStatus` but its own key list and name, so the titles of a
 * payout can differ from those of a batch.
 */
export const PayoutStatus = registerEnum('PayoutStatus', payoutStatusKeys, batchStatuses)
export type PayoutStatus = KeyOf<typeof PayoutStatus>

export const BankTransactionBatchType = registerEnum(
  'BankTransactionBatchType',
  bankTransactionBatchTypeKeys,
  {
    SepaBatch: { icon: 'inbox-out' },
    BankStatement: { icon: 'bank' },
  },
)
export type BankTransactionBatchType = KeyOf<typeof BankTransactionBatchType>
