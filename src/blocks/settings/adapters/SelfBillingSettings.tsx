/*
 * Holds two separate forms for self-billing: one for how the invoices look, and one for what
 * workers may decide. The first reuses the shared payment fields and lets staff pick worker
 * attributes for the header. In the second, the answer to the first question decides whether the
 * next one is asked.
 */
import { useMemo } from 'react'
import { AttributeType } from '@/core/enums/attributes'
import { useI18n } from '@/core/i18n/useI18n'
import { useModelAttributes } from '@/domain/attributes/useAttributes'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { toIconName } from '@/ui/icons/toIconName'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { sortByLabel } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { InvoiceTextFields } from './InvoiceTextFields'

/**
 * Both forms translate from here; the payment fields they share with other invoices have their own
 * namespace.
 */
const namespace = 'modules.payout.self-billing.settings'

/** How invoices look that are made in the name of workers. */
export function SelfBillingSettings() {
  const { t } = useI18n(namespace)
  return (
    <>
      <FormField name="always_use_client_address">
        <YesNoSelect
          yesLabel={t('always-use-client-address.yes')}
          noLabel={t('always-use-client-address.no')}
        />
      </FormField>
      <InvoiceTextFields />
      <FormField
        name="worker_header_attributes"
        label={t('worker-header-attribute.label')}
        info={t('worker-header-attribute.info')}
        optional
      >
        <WorkerAttributeSelect />
      </FormField>
      <Toggle name="show_week_numbers_on_invoice" label={t('show-week-numbers-on-invoice.label')} />
    </>
  )
}

/**
 * Offers the attributes of workers as options, by translated label and with the icon of their
 * type.
 */
function WorkerAttributeSelect() {
  const { tt } = useI18n()
  const attributes = useModelAttributes('Worker', true)
  // Sorting comes after translating, since the order depends on the language. An attribute whose
  // label turns out empty is listed by its name, so no option is blank. The memo keeps the same
  // list until the attributes or the translator change.
  const options = useMemo(
    () =>
      sortByLabel(
        attributes.map(({ name, label, type }) => ({
          value: name,
          label: tt(label) || name,
          icon: toIconName(AttributeType.enum[type].icon),
        })),
      ),
    [attributes, tt],
  )
  // With multiple choice the field holds a list of attribute names, not of labels.
  return <Select multiple options={options} />
}

/** What workers may decide about it themselves. */
export function SelfBillingPublicSettings() {
  const { t } = useI18n(namespace)
  // Read from the form as it is being edited, so the second question appears as soon as the answer
  // is yes. No answer yet counts like no: both hide it.
  const [allowsOptOut] = useFieldValue<boolean | null>('allow_opt_out')
  // The constant type keeps the icon names literal; both questions share them.
  const icons = { yesIcon: 'check-circle', noIcon: 'lock' } as const
  return (
    <>
      <FormField name="allow_opt_out">
        <YesNoSelect yesLabel={t('allow-opt-out.yes')} noLabel={t('allow-opt-out.no')} {...icons} />
      </FormField>
      {allowsOptOut && (
        <FormField name="allow_opt_in_by_worker" label={t('allow-opt-in-by-worker.label')}>
          <YesNoSelect
            yesLabel={t('allow-opt-in-by-worker.yes')}
            noLabel={t('allow-opt-in-by-worker.no')}
            {...icons}
          />
        </FormField>
      )}
    </>
  )
}
