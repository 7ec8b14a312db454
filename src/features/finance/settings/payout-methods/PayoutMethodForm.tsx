/*
 * Creates or edits a payout method in one form: its own fields and fees, the settings of the
 * adapter, and the invoice preferences. The sections read the form data by field name, so a choice
 * in one changes what another shows: the adapter brings up the preferences, and tenant_is_cashier
 * decides on the VAT rate and on grouping by location. The saved record is passed along beside the
 * form data, to compare its adapter with the chosen one and to find work that uses the method.
 */
import { omit } from 'es-toolkit'
import { useMemo } from 'react'
import { InvoicePreferenceFields } from '@/blocks/invoices/InvoicePreferenceFields'
import { LaborRelationSelect } from '@/blocks/rates/LaborRelationSelect'
import { AdapterSettingsSections } from '@/blocks/settings/adapters/AdapterSettingsSections'
import { payoutSettingsForms } from '@/blocks/settings/adapters/settingsForms'
import { useAdapterDefaults } from '@/blocks/settings/adapters/useAdapterDefaults'
import { KindField } from '@/blocks/settings/KindField'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { PayoutAdapter } from '@/domain/enums/adapters'
import { VatRate } from '@/domain/finance/enums'
import { payoutMethodSchema } from '@/domain/finance/schemas'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import { useHasShifts } from '@/domain/shifts/useHasShifts'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { EndOfSelfBillingNotice } from './EndOfSelfBillingNotice'
import { PayoutFeesEditor } from './PayoutFeesEditor'

/** Without a payout method it makes a new one. */
export function PayoutMethodForm({ payoutMethod }: { payoutMethod?: PayoutMethod }) {
  // buildInitialData makes new objects at each call, so the memo keeps the initial data the same
  // until another record comes in.
  const form = useSettingsRecordForm<PayoutMethod>('payoutMethods', {
    model: payoutMethod,
    initialData: useMemo(() => buildInitialData(payoutMethod), [payoutMethod]),
    validation: payoutMethodSchema,
  })
  useAdapterDefaults(form, PayoutAdapter)
  return (
    <Form form={form}>
      <MethodSection payoutMethod={payoutMethod} />
      <AdapterSettingsSections forms={payoutSettingsForms} />
      <PreferencesSection />
      <FormActions />
    </Form>
  )
}

/**
 * Later spreads win, so the defaults have to come first: a saved tenant_is_cashier of false stays
 * false. Spreading a missing settings object gives an empty one, so the nested fields have an
 * object to live in. Preferences are merged key by key: a method saved with just group_by_month as
 * true keeps that and gets the other four defaults.
 */
const buildInitialData = (method?: PayoutMethod): Partial<PayoutMethod> => ({
  tenant_is_cashier: true,
  ...(method && omit(method, ['created_at', 'updated_at', 'deleted_at'])),
  private_adapter_settings: { ...method?.private_adapter_settings },
  public_adapter_settings: { ...method?.public_adapter_settings },
  default_preferences: {
    automatic_processing: 'Disabled',
    group_by_location: true,
    group_by_cost_center: true,
    group_by_month: false,
    group_by_role: false,
    ...method?.default_preferences,
  },
})

function MethodSection({ payoutMethod }: { payoutMethod?: PayoutMethod }) {
  const { t } = useI18n('settings.payout-method.form')
  // The adapter as it is chosen now, while payoutMethod still has the saved one; the notice needs
  // both to see that self-billing goes.
  const adapter = useFormData<PayoutAdapter | null>('adapter')
  const isCashier = useFormData<boolean | null>('tenant_is_cashier')
  // High is the one rate without a warning; an empty rate gets it too. When the tenant is not the
  // cashier, both the field and the warning are gone.
  const vatRate = useFormData<VatRate | null>('vat_rate_for_client')
  // Undefined means not known yet, and the in-use message treats that as in use: it takes a
  // definite false to hide it.
  const hasWork = useHasWork(payoutMethod)
  return (
    <FormSection>
      <FormField name="title">
        <TextInput />
      </FormField>
      <KindField name="labor_relation" isInUse={hasWork}>
        {(lock) => <LaborRelationSelect {...lock} />}
      </KindField>
      <FormField name="adapter">
        <EnumSelect enumeration={PayoutAdapter} />
      </FormField>
      {payoutMethod && <EndOfSelfBillingNotice payoutMethod={payoutMethod} newAdapter={adapter} />}
      {payoutMethod && hasWork !== false && (
        <InfoMessage unimportant icon="exclamation-triangle" iconColor="attention" message={t('in-use')} />
      )}
      <FormField name="tenant_is_cashier">
        <YesNoSelect
          yesIcon="cash-register"
          yesLabel={t('cashier.yes')}
          noIcon="forward"
          noLabel={t('cashier.no')}
        />
      </FormField>
      {isCashier && (
        <FormField name="vat_rate_for_client">
          <EnumSelect enumeration={VatRate} nullable placeholder={t('vat-rate-for-client.placeholder')} />
        </FormField>
      )}
      {isCashier && vatRate !== 'High' && (
        <InfoMessage
          unimportant
          icon="exclamation-circle"
          iconColor="warning"
          message={t('vat-rate-for-client.warning')}
        />
      )}
      <FormSection sub title={t('payout-fees.title')} icon={modelIcons.payoutFee.icon}>
        <Markdown source={t('payout-fees.intro')} />
        <PayoutFeesEditor name="payout_fees" />
      </FormSection>
    </FormSection>
  )
}

/** Whether work is paid by the method; undefined until that is known. */
function useHasWork(payoutMethod: PayoutMethod | undefined): boolean | undefined {
  const id = payoutMethod?.id
  // For a new method no resource is asked for: its id is undefined, which could otherwise equal
  // the missing payout_method_id of a placement.
  const hasPlacements = useOptionalSyncResource(payoutMethod && 'placements').some(
    ({ payout_method_id }) => payout_method_id === id,
  )
  // A hook can't be skipped, so once a placement has settled the answer it gets undefined instead
  // of an id.
  const hasShifts = useHasShifts('payout_method_id', hasPlacements ? undefined : id)
  // Without placements the result is that of the shifts as it stands, so undefined passes through
  // to the caller.
  return hasPlacements || hasShifts
}

function PreferencesSection() {
  const { t } = useI18n('settings.payout-method.form')
  const adapter = useFormData<PayoutAdapter | null>('adapter')
  // Grouping by location is fixed unless this is true, so also while the question has no answer.
  const isCashier = useFormData<boolean | null>('tenant_is_cashier')
  if (!adapter) return null
  return (
    <FormSection name="default_preferences" title={t('sections.preferences')} icon="cogs">
      <InvoicePreferenceFields
        enableGroupingPreferences={PayoutAdapter.enum[adapter]?.enableGroupingPreferences}
        alwaysGroupByLocation={!isCashier}
      />
    </FormSection>
  )
}
