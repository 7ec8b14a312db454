/*
 * Builds the columns for worker or client rate agreements, for both a table and a list view. It
 * first looks through the agreements at hand and notes in `shown` which columns have something to
 * tell, then makes the definitions from those notes. Several tests serve twice: for all agreements
 * together they decide whether a column exists, and for a single row whether the list view hides
 * its entry. Payout methods and expenses are turned into tags by the helpers at the bottom.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels, useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { useColumns } from '@/domain/cells/useColumns'
import { CostComponentType } from '@/domain/enums/costs'
import { LaborRelation } from '@/domain/enums/people'
import { RateAgreementType, VatRate } from '@/domain/finance/enums'
import { getUsualVatRate } from '@/domain/rates/vat'
import type { RecordId } from '@/domain/records/values'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import type { AttributeDataType, DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { toIconName } from '@/ui/icons/toIconName'
import { Tags } from '@/ui/primitives/Tags'
import { ValidityPeriod } from '../placements/ValidityPeriod'
import { UnreachedRuleMark } from '../settings/ordered-list/UnreachedRules'
import { RateAgreementRateDisplay } from './RateAgreementRateDisplay'
import type { RateAgreementModelType, RateAgreementRecord, RatesContext } from './useRateAgreements'

type RestrictionName = 'client_ids' | 'location_ids' | 'worker_ids' | 'role_ids'

/**
 * Pairs a field of ids with the data type of its column. `worker_ids` is not here because its
 * column is added separately, ahead of the labor relation.
 */
const restrictions = { client_ids: 'clientId', location_ids: 'locationId', role_ids: 'roleId' } as const

/**
 * Only agreements with a `client_id` are asked for expenses. The others, and those without such
 * settings, give an empty list, so callers can count and map without a check.
 */
const listExpenses = (agreement: RateAgreementRecord) =>
  ('client_id' in agreement && agreement.declaration_settings?.declarable_expenses) || []

const hasValidity = ({ valid_from, valid_through }: RateAgreementRecord) =>
  Boolean(valid_from || valid_through)

/** What agreements show: what none of them has is no column. */
export function useRateAgreementAttributes(
  modelType: RateAgreementModelType,
  agreements: readonly RateAgreementRecord[],
  { client, worker }: RatesContext,
): DataViewAttribute<RateAgreementRecord>[] {
  const word = useBundleTranslator('words')
  const attr = useBundleTranslator('attributes')
  const isOfWorkers = modelType === 'WorkerRateAgreement'
  const defaultVatRate = useDefaultWorkerHoursVatRate()
  const hasPayoutMethods = useSyncResource('payoutMethods').length > 1

  const rates = agreements.map(({ rate }) => rate)
  const isRestricted = (name: RestrictionName) => rates.some((rate) => rate[name]?.length)
  // An agreement without a VAT rate of its own doesn't count as different. The usual rate is
  // looked up with the agreement's own payout method, so it is settled per agreement and not once
  // for the whole list.
  const hasOtherVat = (agreement: RateAgreementRecord) => {
    const { vat_rate } = agreement.rate
    const payoutMethod = 'payout_method' in agreement ? agreement.payout_method : undefined
    return Boolean(vat_rate && vat_rate !== getUsualVatRate(payoutMethod, defaultVatRate))
  }
  // The worker or client column is left out where the surrounding page is already about one. The
  // type column needs two different types: A, A, B make a set of two and show it, while A, A make
  // a set of one and don't.
  const shown = {
    worker: isOfWorkers && !worker,
    client: !isOfWorkers && !client,
    workers: isRestricted('worker_ids'),
    laborRelation: !isOfWorkers && rates.some((rate) => rate.labor_relation),
    restrictions: (['client_ids', 'location_ids', 'role_ids'] as const).filter(isRestricted),
    validity: agreements.some(hasValidity),
    type: new Set(rates.map(({ type }) => type)).size > 1,
    payoutMethod: isOfWorkers && hasPayoutMethods,
    vatRate: isOfWorkers && agreements.some(hasOtherVat),
    expenses: agreements.some((agreement) => listExpenses(agreement).length),
  }

  // The column exists as soon as one agreement has this restriction, so the list view still has to
  // hide the entry for rows where the ids are missing or empty.
  const restriction = (name: RestrictionName, dataType: AttributeDataType) =>
    ({
      accessor: `rate.${name}`,
      dataType,
      listRole: 'meta',
      width: 2,
      list: { hidden: ({ rate }: RateAgreementRecord) => !rate[name]?.length },
    }) as const

  // `shown` is a new object on each render, so its JSON text serves as the dependency: equal
  // contents give equal text. Other changing values that the definitions use have to be listed as
  // well, as `defaultVatRate` is for `hasOtherVat`.
  return useColumns<DataViewAttribute<RateAgreementRecord>>(
    () => [
      shown.worker && { accessor: 'worker_id', dataType: 'workerId', listRole: 'label' },
      shown.client && { accessor: 'client_id', dataType: 'clientId', listRole: 'label' },
      shown.workers && restriction('worker_ids', 'workerId'),
      shown.laborRelation && {
        accessor: 'rate.labor_relation',
        dataType: LaborRelation,
        listRole: 'meta',
        list: { hidden: ({ rate }) => !rate.labor_relation },
      },
      ...shown.restrictions.map((name) => restriction(name, restrictions[name])),
      shown.validity && {
        key: 'validity',
        header: word('validity'),
        listRole: 'meta',
        table: { fixedWidth: 150 },
        list: { icon: 'calendar', hidden: (agreement) => !hasValidity(agreement) },
        render: ({ row }) => (
          <ValidityPeriod
            validFrom={row.valid_from}
            validThrough={row.valid_through}
            format={{ short: true }}
            icons
            showExpiredWarning
            showNotYetValidWarning
          />
        ),
      },
      shown.type && { accessor: 'rate.type', dataType: RateAgreementType, listRole: 'tag', minWidth: 110 },
      {
        key: 'rate',
        header: word('rate'),
        listRole: 'title',
        width: 2,
        minWidth: 205,
        // In the table the mark stands next to the rate. The list view renders the rate alone here
        // and gets the mark from the `reach` entry, which the table leaves out, so neither view
        // shows it twice.
        render: ({ row }) => (
          <>
            <RateAgreementRateDisplay rate={row.rate} period={row} compact />
            <UnreachedRuleMark id={row.id} />
          </>
        ),
        list: {
          render: ({ row }) => <RateAgreementRateDisplay rate={row.rate} period={row} compact />,
        },
      },
      {
        key: 'reach',
        listRole: 'body',
        table: false,
        render: ({ row }) => <UnreachedRuleMark id={row.id} />,
      },
      shown.payoutMethod && {
        accessor: 'payout_method_id',
        listRole: 'tag',
        minWidth: 195,
        list: {
          header: '',
          icon: (row) => describePayoutMethod(row)?.icon,
          render: ({ row }) => describePayoutMethod(row)?.label,
        },
        // Without a payout method `compact` leaves an empty array, and the cell has no tags.
        render: ({ row }) => <Tags tags={compact([describePayoutMethod(row)])} />,
      },
      shown.vatRate && {
        accessor: 'rate.vat_rate',
        dataType: VatRate,
        minWidth: 130,
        listRole: 'meta',
        list: { hidden: (agreement) => !hasOtherVat(agreement) },
      },
      shown.expenses && {
        key: 'declarable_expenses',
        header: attr('declarable_expenses'),
        width: 2,
        minWidth: 150,
        render: ({ row }) => (
          <ExpenseTags ids={listExpenses(row).map(({ cost_component_id }) => cost_component_id)} />
        ),
      },
    ],
    [JSON.stringify(shown), defaultVatRate, word, attr],
  )
}

/**
 * The icon and color come from the labor relation of the method, the label from its own title.
 */
function describePayoutMethod(agreement: RateAgreementRecord) {
  const method = 'payout_method' in agreement ? agreement.payout_method : undefined
  if (!method) return undefined
  const { icon, color } = LaborRelation.enum[method.labor_relation]
  return { key: method.id, icon: toIconName(icon), color, label: method.title }
}

/**
 * A component and not a plain function, because it calls a hook for the ids of its row. An empty
 * short title falls back to the full title; a missing icon falls back to that of the component's
 * type.
 */
const ExpenseTags = ({ ids }: { ids: readonly RecordId[] }) => (
  <Tags
    plain
    tags={useSyncModels('costComponents', ids).map(({ id, short_title, title, icon, type }) => ({
      key: id,
      icon: toIconName(icon ?? CostComponentType.enum[type].icon),
      iconColor: 'muted',
      label: short_title || title,
    }))}
  />
)
