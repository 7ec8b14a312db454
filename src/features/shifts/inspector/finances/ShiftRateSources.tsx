/*
 * Lists the worker and client rates stored on a shift, followed by the agreements, salary houses,
 * formula and methods it refers to. The rates are read from the shift itself, while the rest are
 * ids looked up in the store. Three kinds of row do the work: `RateRow` for amounts,
 * `AgreementRow` for agreements with a description of their own, and `RecordRow` for records shown
 * by title. A reference that is not set keeps its row, with an empty value.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useResourceLinkBuilders } from '@/core/routes/useResourceUri'
import { useSyncModel } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { VatRate } from '@/domain/finance/enums'
import { useRateAgreementDescription } from '@/domain/rates/displays/useRateAgreementDescription'
import { useAdditionalRateLabel } from '@/domain/rates/worker/useAdditionalRateLabel'
import type { AdditionalRates } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'
import type { IconName } from '@/ui/icons/iconNames'
import { type ModelIcon, modelIcons } from '@/ui/icons/modelIcons'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { KeyValueRow } from '@/ui/lists/KeyValueRow'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

/** The rates that a shift holds, and the agreements and rules that they were taken from. */
export function ShiftRateSources({ shift }: { shift: Shift }) {
  const { t } = useI18n('modules.shift-inspector.finances')
  const nameVatRate = useEnumLabel(VatRate)
  // The VAT texts have different sources: the worker's is the label of an enum value, the client's
  // follows from a yes or no, where an unset value counts as excluded. Only the worker's row names
  // an icon for its additional rates; the client's falls back to that of its look.
  return (
    <KeyValueList>
      <RateRow
        field="worker_rate"
        rate={shift.worker_rate}
        additionalRates={shift.worker_additional_rates}
        look={modelIcons.workerRate}
        additionalIcon={modelIcons.workerRateAgreement.icon}
        vat={nameVatRate(shift.worker_vat_rate)}
      />
      <RateRow
        field="client_rate"
        rate={shift.client_rate}
        additionalRates={shift.client_additional_rates}
        look={modelIcons.clientRate}
        vat={t(`client-rate-vat.${shift.client_rate_includes_vat ? 'included' : 'excluded'}`)}
      />
      <AgreementRow
        field="worker_rate_agreement_id"
        resource="workerRateAgreements"
        id={shift.worker_rate_agreement_id}
      />
      <AgreementRow
        field="client_rate_agreement_id"
        resource="clientRateAgreements"
        id={shift.client_rate_agreement_id}
      />
      <RecordRow
        field="salary_house_id"
        resource="salaryHouses"
        id={shift.salary_house_id}
        look={modelIcons.salaryHouse}
      />
      <RecordRow
        field="client_salary_house_id"
        resource="salaryHouses"
        id={shift.client_salary_house_id}
        look={modelIcons.salaryHouse}
      />
      <RecordRow
        field="margin_formula_id"
        resource="marginFormulas"
        id={shift.margin_formula_id}
        look={modelIcons.marginFormula}
      />
      <RecordRow
        field="payout_method_id"
        resource="payoutMethods"
        id={shift.payout_method_id}
        look={modelIcons.payout}
      />
      <RecordRow
        field="invoice_method_id"
        resource="invoiceMethods"
        id={shift.invoice_method_id}
        look={modelIcons.invoice}
      />
    </KeyValueList>
  )
}

/**
 * `field` is the attribute name that is translated into the row's label; `vat` is text ready for
 * display, and an empty one gets no entry.
 */
interface RateRowProps {
  field: string
  rate: Money | null | undefined
  additionalRates: AdditionalRates | null | undefined
  look: ModelIcon
  /** Of the additional rates. */
  additionalIcon?: IconName
  vat: string
}

function RateRow({ field, rate, additionalRates, look, additionalIcon = look.icon, vat }: RateRowProps) {
  const { attr } = useI18n()
  const labelOf = useAdditionalRateLabel()
  // Null rates count as no entries, and an entry with a falsy amount is left out: `{ a: 5, b: null
  // }` gives one label, for `a`.
  const additional = Object.entries(additionalRates ?? {}).filter(([, amount]) => amount)
  return (
    <KeyValueRow
      {...look}
      label={attr(field)}
      title={formatCurrency(rate)}
      meta={[
        ...additional.map(([key, amount]) => ({
          key,
          icon: additionalIcon,
          color: look.color,
          label: labelled(labelOf(key), formatCurrency(amount)),
        })),
        vat && { key: 'vat', icon: 'percent', color: 'secondary', label: vat },
      ]}
    />
  )
}

/**
 * `Resource` is a parameter so that each kind of row accepts only the store names it can handle,
 * and the same name serves both the lookup and the link.
 */
interface SourceRowProps<Resource> {
  field: string
  resource: Resource
  id: RecordId | null | undefined
}

function AgreementRow({
  field,
  resource,
  id,
}: SourceRowProps<'workerRateAgreements' | 'clientRateAgreements'>) {
  const { attr } = useI18n()
  const links = useResourceLinkBuilders()
  // Both hooks run even without an id, so the description has to be allowed to be absent; title,
  // icon and colour below each have a value for that case.
  const description = useRateAgreementDescription(useSyncModel(resource, id))
  // The link depends on the id and not on the description, so a row can show an empty value and
  // still lead to the agreement. A resource without a link builder gives no link.
  return (
    <KeyValueRow
      label={attr(field)}
      icon={description?.icon ?? modelIcons.workerRateAgreement.icon}
      color={description ? 'primary' : 'muted'}
      title={description?.title ?? <EmptyValue />}
      meta={description?.meta}
      linkTo={id ? links[resource]?.(id) : undefined}
    />
  )
}

interface RecordRowProps
  extends SourceRowProps<'salaryHouses' | 'marginFormulas' | 'payoutMethods' | 'invoiceMethods'> {
  look: ModelIcon
}

/**
 * Takes its icon from the look but not its colour: these rows are muted whether or not a record
 * was found.
 */
function RecordRow({ field, resource, id, look }: RecordRowProps) {
  const { attr } = useI18n()
  const links = useResourceLinkBuilders()
  // The title needs the record, the link only the id. With id 5 and no record in the store, the
  // row shows an empty value that still links to 5, if there is a builder for the resource.
  const record = useSyncModel(resource, id)
  return (
    <KeyValueRow
      label={attr(field)}
      icon={look.icon}
      color="muted"
      title={record?.title ?? <EmptyValue />}
      linkTo={id ? links[resource]?.(id) : undefined}
    />
  )
}
